/*
 * Plays the daily bonus wheel and, on a second page, three lobby panels in turn. The wheel gets
 * dummy data with changed prizes and is spun by a press on its own button. The panels are opened
 * by a script whose waits fit the Moments: leaders until 1.2 s, the table form until 2.7 s, then
 * feedback.
 */
using Quellin.Engine;
using Quellin.Game;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Gallery;

/// <summary>The wheel of the daily bonus, from its start to the total.</summary>
sealed class WheelPage() : LobbyPage("Daily bonus")
{
    public override float[] Moments => [2.5f, 7, 16];

    protected override IEnumerator<Wait> Play()
    {
        var wheel = Add(new DailyBonusController(new Silence(), new Silence()));
        var bonus = DailyBonusData.GetDummyData();
        // Spreads the prizes: a value of 3 becomes 50 + 9 * 25 = 275. The spin bonus and the total
        // are then worked out again from the new values so that wheel and sum agree.
        bonus.reels = bonus.reels!.ToDictionary(reel => reel.Key, reel => 50 + reel.Value * reel.Value * 25);
        bonus.spin_bonus = bonus.reels[bonus.spin!];
        bonus.total_amount = bonus.day_bonus + bonus.friend_bonus + bonus.spin_bonus;
        wheel.Initialize(bonus);
        yield return Wait.For(4);
        Tap(wheel.Find<Controls.DrawnButton>("SPIN")!);
        // Leaves time for the spin and the total, as the last moment is 12 s after the tap.
        yield return Wait.For(12);
    }

    void Tap(Node node)
    {
        Stage!.Press(node.Middle);
        Stage.Release(node.Middle);
    }
}

/// <summary>The lobby's other panels: leaders, a table of one's own, and feedback.</summary>
sealed class LobbyPanelsPage() : LobbyPage("Leaders, own table, feedback")
{
    static readonly string[] Names = ["Zola Abara", "Kenji", "Tomasz Wolf", "Greta", "Marianne", "Maximiliana Rosenkranz-Altenburg"];

    public override float[] Moments => [1, 2.5f, 4];

    protected override IEnumerator<Wait> Play()
    {
        // The uid that Leader gives to the fifth name, Marianne, so one row is the player's own.
        var leaders = new LeaderboardController(People.Pictures) { OwnId = "1004" };
        Add(leaders.Button, Place.BottomLeft(324, 53));
        Add(leaders);
        leaders.Requested += ShowLeaders;
        ShowLeaders();
        yield return Wait.For(1.2f);
        leaders.Close();

        var table = Add(new CreateTablePanel());
        table.Open();
        CreateTableSettings settings = new()
        {
            IsPrivate = 1,
            MaxGameEndLimit = [3, 21],
            DefaultMaxGameValue = 21,
            MinGameEndLimit = [-21, -3],
            DefaultMinGameValue = -7,
        };
        table.Show(settings, hasVariants: false);
        table.ShowBets(new(5_000, 100_000), sliderPosition: 0.4f);
        yield return Wait.For(1.5f);
        table.Close();

        var feedback = Add(new FeedbackView { Notice = "Saved in the server's folder on this computer. Nobody receives it." });
        feedback.ScreenshotImage = Picture();
        feedback.Email = "marianne@example.org";
        feedback.Message = "After a solo game the sound of the cards is missing until I start the game again.";
        feedback.Open();
        yield return Wait.For(1.5f);

        void ShowLeaders() => leaders.ShowPanel([.. Names.Select(Leader)], []);
    }

    /// <summary>
    /// Level and chips fall with the index: index 2 gets level 74, rank 3 and 16,070,166 chips,
    /// rounded down. A name of one word gets a null last name.
    /// </summary>
    static LeaderboardPlayer Leader(string name, int index) => new()
    {
        uid = $"{1000 + index}",
        first_name = name.Split(' ')[0],
        last_name = name.Split(' ').ElementAtOrDefault(1),
        level = 88 - index * 7,
        chips = 48_210_500 / (index + 1),
        rank = index + 1,
        platform = LoginPlatform.GUEST
    };

    static SharedImage Picture()
    {
        var size = new SKRect(0, 0, 1280, 720);
        using var surface = SKSurface.Create(new SKImageInfo(1280, 720));
        Scenery.Calm(surface.Canvas, size);
        // The snapshot outlives the surface, which is disposed on return.
        return new(surface.Snapshot());
    }
}
