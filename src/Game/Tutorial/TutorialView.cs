using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The tutorial: fifteen stages that explain the game. It works without a server.</summary>
public sealed class TutorialView : Node
{
    public enum OpenedFrom
    {
        /// <summary>The player accepted the offer on the login screen and hasn't signed in yet.</summary>
        Firstcomer,

        HowToPlay
    }

    public enum ClosedFor { GuestLogin, FacebookLogin, LeaveTutorial, AppleLogin }

    const float Band = 146, TableDown = 66, Fade = 0.5f;

    static readonly Place BackPlace = Place.TopRight(238, 103);

    readonly Func<TutorialStage>[] stages;
    readonly Node scene = new(), controls = new();
    readonly Label indicator = new("", Text.Label, Palette.Paper);
    readonly ProgressBar progress = new(136, Palette.Amber) { Size = new(136, 14) };
    readonly ButtonGlow nextGlow = new(Palette.Leaf);
    readonly Button nextButton, backButton;
    TutorialStage? stage;
    Timeline? sequence, farewell;
    bool replays; // true if the back button replays the stage instead of going back
    bool isJumping;

    public TutorialView(bool hasFacebook)
    {
        stages =
        [
            () => new TutorialStage1(), () => new TutorialStage2(), () => new TutorialStage3(),
            () => new TutorialStage4(), () => new TutorialStage5(), () => new TutorialStage6(),
            () => new TutorialStage7(), () => new TutorialStage7B(), () => new TutorialStage8(),
            () => new TutorialStage9(), () => new TutorialStage10(), () => new TutorialStage11(),
            () => new TutorialStage12(), () => new TutorialStage13(), () => new TutorialFinalStage(this, hasFacebook)
        ];
        Add(new Drawing(DrawGround), Place.Ground);
        Add(scene, Place.All());
        Add(controls, Place.All());
        controls.Add(indicator, Place.TopRight(296, 38) with { Pivot = new(0, 0.5f) });
        controls.Add(progress, Place.TopRight(154, 38));
        controls.Add(new Button(Icon.Close, click: Close) { Name = "Close" }, Place.TopRight(Pages.Corner, 38));
        nextButton = new("NEXT", Kind.Go, Next) { Size = new(150, 54) };
        nextGlow.Size = nextButton.Size;
        controls.Add(nextGlow, Place.TopRight(93, 103));
        controls.Add(nextButton, Place.TopRight(93, 103));
        backButton = Add(new Button("BACK", Kind.Ghost, Back) { Size = new(116, 54) }, BackPlace);
    }

    public OpenedFrom From { get; set; }
    public int CurrentStage { get; private set; }
    public int PreviousStage { get; private set; } = -1;

    /// <summary>The highest stage that was ever shown on this computer. Stages up to it can be skipped before they have ended.</summary>
    public int MaxStage { get; set; } = -1;

    public int FinalStage => stages.Length - 1;

    /// <summary>Raised when the player has changed the stage, with "Next", "Back", "Replay" or "Skip".</summary>
    public event Action<string>? Stepped;

    public event Action<int>? MaxStageGrew;
    public event Action<ClosedFor>? Closed;
    public event Action<string>? LinkClicked;
    public event Action<string>? Sounded;

    public void Next()
    {
        Complete();
        nextGlow.Stop();
        farewell = stage?.OnNext();
        if (farewell == null) ShowNext();
        else
        {
            nextButton.Usable = backButton.Usable = false;
            farewell.Then(ShowNext);
        }
    }

    public void Back()
    {
        bool isReplay = replays;
        int before = CurrentStage == FinalStage ? PreviousStage : CurrentStage - 1;
        ChangeStage(isReplay ? CurrentStage : before);
        Stepped?.Invoke(isReplay ? "Replay" : "Back");
    }

    public void Close()
    {
        if (From == OpenedFrom.HowToPlay) LeaveTutorial();
        else if (CurrentStage != FinalStage)
        {
            Stepped?.Invoke("Skip");
            ChangeStage(FinalStage);
        }
    }

    public void LeaveTutorial() => Leave(ClosedFor.LeaveTutorial);

    /// <summary>Jumps to the end of the stage's animation, without the sounds on the way.</summary>
    public void Complete()
    {
        isJumping = true;
        sequence?.Complete();
        isJumping = false;
    }

    public void ChangeStage(int index)
    {
        index = Math.Clamp(index, 0, FinalStage);
        bool isFinal = index == FinalStage, isKnown = index <= MaxStage;
        if (!isKnown)
        {
            MaxStage = index;
            MaxStageGrew?.Invoke(index);
        }
        if (index != CurrentStage) PreviousStage = CurrentStage;
        CurrentStage = index;
        nextGlow.Stop();
        indicator.Text = $"{index + 1} / {stages.Length}";
        progress.Share = (index + 1f) / stages.Length;
        nextButton.Usable = isKnown && !isFinal;
        backButton.Usable = index > 0;
        ShowBack(isReplay: false);
        ShowControls(!isFinal);
        Play(stages[index]());
    }

    internal void LogIn(LoginSettings settings) =>
        Leave(settings.platform == LoginPlatform.FACEBOOK ? ClosedFor.FacebookLogin : ClosedFor.GuestLogin);

    internal void OpenLink(string link) => LinkClicked?.Invoke(link);

    protected override void OnStart() => ChangeStage(CurrentStage);

    // Every exit changes the scene, so only the first press counts.
    void Leave(ClosedFor reason)
    {
        if (!Touchable) return;
        Touchable = false;
        Closed?.Invoke(reason);
    }

    void ShowNext()
    {
        ChangeStage(CurrentStage + 1);
        Stepped?.Invoke("Next");
    }

    // The previous stage stays visible until the final one has faded in.
    void Play(TutorialStage next)
    {
        sequence?.Kill();
        farewell?.Kill();
        var old = stage;
        if (CurrentStage != FinalStage) scene.Clear();
        stage = scene.Add(next);
        stage.Sounded += Sound;
        sequence = new Timeline(stage);
        if (stage.Text != "")
        {
            var girl = stage.Add(new TutorialInfoGirl(stage.Text), Place.All());
            if (CurrentStage == 0) sequence.Append(girl.Reveal());
            sequence.Append(girl.GirlText());
        }
        stage.Play(sequence);
        if (CurrentStage == FinalStage) sequence.CallAt(Fade, () => old?.Destroy());
        else sequence.Then(EndStage);
    }

    void EndStage()
    {
        ShowBack(isReplay: true);
        backButton.Usable = nextButton.Usable = true;
        nextGlow.Glow();
    }

    void ShowBack(bool isReplay)
    {
        replays = isReplay;
        backButton.Text = isReplay ? "REPLAY" : "BACK";
    }

    // Hidden buttons can't be pressed. The back button moves away, so that a double click on "next" doesn't hit it.
    void ShowControls(bool shown)
    {
        backButton.Place = shown ? BackPlace : Place.TopLeft(78, 46);
        controls.KillMotions();
        controls.Touchable = shown;
        if (shown) controls.Alpha = 1;
        else controls.FadeTo(0, Fade);
    }

    void Sound(string key)
    {
        if (!isJumping) Sounded?.Invoke(key);
    }

    static void DrawGround(SKCanvas canvas, SKRect window)
    {
        float top = (window.Height - Stage.Height) / 2; // the view's upper edge
        canvas.DrawRect(window, Brush.Fill(Palette.Night)); // the band isn't opaque
        Felt.Draw(canvas, window with { Top = TableDown }, Felt.Colors[0], Stage.Height - TableDown);
        Surfaces.Glass(canvas, new(-30, -40, window.Right + 30, top + Band), 0);
    }
}
