using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>
/// Shows and hides the event's card in the lobby. The line below its name alternates between the remaining time and an invitation to join.
/// </summary>
public sealed class TreasureHuntRoomController : Node
{
    const float LineTime = 7, LineFade = 0.33f, CloseTime = 0.27f, HideTime = 0.54f;
    const float GrowTime = 0.5f, ShowTime = 1.3f, FlightTime = 0.4f, RevealDelay = 0.5f;

    readonly FancyCarousel carousel;
    readonly FancyCarouselItem card;
    readonly TreasureHuntModel hunt;
    readonly LobbyModel lobby;
    readonly Mask mask = new();
    readonly BackgroundFlashEffect rays = new(520) { Active = false };
    readonly Drawing line;
    readonly Node home;
    Routine? lines, reveal;
    bool isTimeShown = true;

    public TreasureHuntRoomController(FancyCarousel carousel, TreasureHuntModel hunt, LobbyModel lobby)
    {
        this.carousel = carousel;
        this.hunt = hunt;
        this.lobby = lobby;
        card = carousel.Hunt;
        home = card.Parent!;
        Place = Place.All();
        Add(mask, Place.Ground);
        Add(rays);
        line = card.Add(new Drawing(DrawLine), Place.All());
    }

    public bool IsRevealing => carousel.IsRevealing;

    /// <summary>Shows or hides the card without an animation.</summary>
    public void Show(bool isShown)
    {
        card.Active = isShown;
        carousel.SetPositions();
        StartLines();
    }

    /// <summary>Presents the card of a new event before it moves to its place.</summary>
    public void Reveal(Action? then)
    {
        carousel.IsRevealing = true;
        reveal = Run(ShowReveal(then));
    }

    /// <summary>Cancels the presentation and everything that should follow, because the player has entered a room.</summary>
    public void StopReveal()
    {
        if (!IsRevealing) return;
        reveal?.Stop();
        EndReveal();
    }

    /// <summary>Hides the card at the end of the event.</summary>
    public void Hide()
    {
        StopReveal(); // it may still be waiting for a panel to close
        if (!card.Active) return;
        lines?.Stop();
        if (!card.Awake)
        {
            Show(false);
            return;
        }
        carousel.ScrollToStart(CloseTime);
        carousel.Slide(card, CloseTime);
        new Timeline(this).Append(card.ScaleTo(0, HideTime, Ease.BackIn)).Join(card.FadeTo(0, HideTime)).Call(() =>
        {
            card.Scale = new(1);
            card.Alpha = 1;
            Show(false);
        });
    }

    protected override void OnEnable() => StartLines();

    IEnumerator<Wait> ShowReveal(Action? then)
    {
        while (carousel.IsCovered) yield return Wait.Frame;
        yield return Wait.For(RevealDelay);
        Add(card, Place.Center());
        card.Active = true;
        StartLines();
        carousel.ScrollToStart(CloseTime);
        carousel.MakeRoom(GrowTime + ShowTime + FlightTime);
        card.Scale = new(0.3f);
        card.Alpha = 0;
        rays.Active = true;
        mask.Darken(Surfaces.Deep, GrowTime);
        card.FadeTo(1, GrowTime / 2);
        yield return Wait.For(card.ScaleTo(1.05f, GrowTime, Ease.BackOut));
        yield return Wait.For(ShowTime);
        rays.Active = false;
        mask.Darken(0, FlightTime);
        var place = card.PositionBelow(carousel.FirstPlace);
        yield return Wait.For(card.MoveTo(new Spot(place, default, 1), FlightTime, Ease.QuadInOut));
        EndReveal();
        then?.Invoke();
    }

    void EndReveal()
    {
        carousel.IsRevealing = false;
        rays.Active = false;
        mask.Darken(0, 0.1f);
        card.KillMotions();
        home.Add(card);
        card.Scale = new(1);
        card.Alpha = 1;
        carousel.SetPositions();
    }

    void StartLines()
    {
        lines?.Stop();
        if (Awake && card.Active) lines = Run(ChangeLines());
    }

    IEnumerator<Wait> ChangeLines()
    {
        while (true)
        {
            line.FadeTo(1, LineFade);
            double end = Stage!.Time + LineTime;
            while (Stage.Time < end)
            {
                line.Redraw();
                double rest = end - Stage.Time;
                bool showsSeconds = isTimeShown && hunt.TotalTime < TimeSpan.SecondsPerDay;
                yield return Wait.For(showsSeconds ? Math.Min(UntilNextSecond, rest) : rest);
            }
            yield return Wait.For(line.FadeTo(0, LineFade));
            isTimeShown = !isTimeShown;
        }
    }

    // A little longer, so that the clock certainly shows the next second then.
    double UntilNextSecond => 1.01 - Stage!.Clock.GetUtcNow().Millisecond / 1000.0;

    void DrawLine(SKCanvas canvas, SKRect area)
    {
        if (isTimeShown) RoomCards.Detail(canvas, area, Icon.Clock, $"Ends in {TextUtil.FormatTime(Math.Max(0, hunt.TotalTime))}");
        else if (lobby.TreasureHuntPlayerCount == 0) RoomCards.Detail(canvas, area, Icon.Play, "Enter");
        else RoomCards.Detail(canvas, area, Icon.Play, $"Enter ({lobby.GetFormattedPlayerCount(Protocol.RoomType.TreasureHunt)})");
    }
}
