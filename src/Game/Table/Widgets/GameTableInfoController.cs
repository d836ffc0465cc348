/*
 * Switches between three children in the middle of the table, a text, a countdown and a trump, of
 * which at most one is active. A method that shows one of them goes through Reset, which hides all
 * three, and then activates its own. When a countdown has run out, Reset leaves the middle empty
 * until the next call.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The text in the middle of the table: for whom the game waits, the seconds until it begins, or the trump.</summary>
public sealed class GameTableInfoController : Node
{
    public const string Waiting = "Waiting for players...";
    const float PrintAlpha = 0.3f;

    readonly Label infoText = new("", Text.Title, Palette.Paper);
    readonly Node textContainer;
    readonly CountDownTimer countdown;
    readonly Drawing trumpContainer;
    Suits trump;
    RankRule rankRule;

    public GameTableInfoController(IAudioManager audio, ApplicationResumedSignal resumed)
    {
        Place = Place.Top(352);
        textContainer = Add(new Drawing(0, 72, (canvas, area) => canvas.DrawRoundRect(area, 36, 36, Brush.Fill(Palette.Night.Fade(0.4f)))));
        textContainer.Add(infoText);
        countdown = Add(new CountDownTimer(audio, resumed) { Size = new(110) });
        trumpContainer = Add(new Drawing(200, 190, DrawTrump));
        Reset();
    }

    public bool CountdownActive { get; private set; }

    public void SetInfoText(string text)
    {
        Reset();
        infoText.Text = text;
        // The container is created with a width of 0, so it is fitted to each text: a label 200
        // wide gives 280. The text must be set before, because the label's size is read here.
        textContainer.Size = new(infoText.Size.X + 80, textContainer.Size.Y);
        textContainer.Active = true;
    }

    public void HideText() => textContainer.Active = false;

    public void StartCountdownText(int seconds)
    {
        Reset();
        CountdownActive = countdown.Active = true;
        countdown.StartCountDown(seconds, Reset);
    }

    /// <summary>Shows again that the table waits for players.</summary>
    public void StopCountdownText() => SetInfoText(Waiting);

    /// <summary>Shows the trump brightly for a moment, and then as a print on the felt.</summary>
    /// <param name="trump">The trump's number in messages.</param>
    public void SetInfoTrump(int trump, RankRule rankRule)
    {
        Reset();
        this.trump = Trumps.ConvertIntegerToTrump(trump);
        this.rankRule = rankRule;
        // DrawTrump reads trump and rankRule, which are plain fields, so the drawing has to be
        // told that they have changed.
        trumpContainer.Redraw();
        trumpContainer.Active = true;
        trumpContainer.Alpha = 0;
        new Timeline(trumpContainer).Append(trumpContainer.FadeTo(1, 0.5f)).Append(trumpContainer.FadeTo(PrintAlpha, 1));
    }

    public void Reset()
    {
        // Ends the fades of an earlier trump, which would otherwise compete with those that
        // SetInfoTrump starts for the next one.
        trumpContainer.KillMotions();
        textContainer.Active = countdown.Active = trumpContainer.Active = CountdownActive = false;
    }

    /// <summary>
    /// JOKER has no sign, so it gets the caption alone. The caption is the rule's enum name, such
    /// as UPTOWN, or TRUMP for the two rules that don't say which cards win.
    /// </summary>
    void DrawTrump(SKCanvas canvas, SKRect area)
    {
        if (TableSigns.Of(trump) is { } sign) Icons.Draw(canvas, sign, area.MidX, area.Top + 75, 130, Palette.Night);
        string rule = rankRule is RankRule.NOT_SELECTED or RankRule.TRUMP_SOLO ? "TRUMP" : $"{rankRule}";
        Text.Draw(canvas, rule, area.MidX, area.Bottom - 20, Text.Title, Palette.Night, Align.Center);
    }
}
