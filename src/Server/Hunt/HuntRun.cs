using System.Text.Json.Serialization;
using static Quellin.Protocol.JoinTreasureHuntResponse;

namespace Quellin.Server;

/// <summary>A player's run through the treasure hunt.</summary>
sealed class HuntRun
{
    static readonly TimeSpan ChestTimePerStep = TimeSpan.FromMinutes(8);

    public int EventId { get; set; }
    public int Step { get; set; } = 1;
    public int Lives { get; set; } = HuntRules.Lives;

    /// <summary>How often lives were bought.</summary>
    public int Refills { get; set; }

    public List<int> CollectedChests { get; set; } = [];

    /// <summary>The chest that can be won next; 0 for none.</summary>
    public int NextChest { get; set; }

    public DateTimeOffset ChestEnd { get; set; }

    /// <summary>The player is on the map or at one of its tables, or his connection was lost there and the run waits for him.</summary>
    public bool IsUnderWay { get; set; } = true;

    /// <summary>For how long he has been away. It isn't saved, because he can't return while the server is off.</summary>
    [JsonIgnore] public int SecondsAlone { get; set; }

    public static HuntRun Begin(int eventId, int step, int lives, DateTimeOffset now)
    {
        var run = new HuntRun { EventId = eventId, Step = step, Lives = lives };
        run.AimAtChestAfter(step, now);
        return run;
    }

    /// <summary>Removes a chest whose time is over.</summary>
    /// <param name="tolerance">How much too early it may be.</param>
    /// <returns>The step of the lost chest; 0 for none.</returns>
    public int LoseLateChest(DateTimeOffset now, TimeSpan tolerance = default)
    {
        var latest = now + NextChest * ChestTimePerStep;
        if (ChestEnd > latest) ChestEnd = latest; // the clock was set back
        if (NextChest == 0 || now + tolerance <= ChestEnd) return 0;
        int lost = NextChest;
        AimAtChestAfter(lost, now);
        return lost;
    }

    /// <summary>Moves the player to the next step.</summary>
    /// <returns>The prize of that step, if there is one.</returns>
    public BigPrizePrint? Win(DateTimeOffset now)
    {
        var rules = HuntRules.Of(EventId);
        Step++;
        if (Step > rules.Steps) return rules.GrandPrize;
        if (Step != NextChest) return null;
        CollectedChests.Add(Step);
        AimAtChestAfter(Step, now);
        return rules.ChestAt(Step)!.Prize;
    }

    void AimAtChestAfter(int step, DateTimeOffset now)
    {
        NextChest = HuntRules.Of(EventId).NextChest(step);
        ChestEnd = now + (NextChest - Step) * ChestTimePerStep;
    }
}

/// <summary>What is kept of the treasure hunt for a player.</summary>
sealed class HuntRecord
{
    public HuntRun? Run { get; set; }

    /// <summary>The step of a run that has ended without its player, until he hears of it; 0 for none.</summary>
    public int LostStep { get; set; }

    /// <summary>A message about the prize of the last game, until the player can see it on the map; null for none.</summary>
    public string? UnseenPrize { get; set; }

    /// <summary>The last event about which he got a message.</summary>
    public int InvitedTo { get; set; }
}

sealed partial class Account
{
    public HuntRecord Hunt { get; set; } = new();
}
