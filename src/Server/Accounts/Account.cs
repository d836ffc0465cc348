using System.Text.Json.Serialization;
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>
/// What the server keeps of a player. Each feature adds one object in a part of this class in its own folder. It must have a setter and a
/// value from the start: an init-only member that an older file lacks is read as null.
/// </summary>
sealed partial class Account
{
    const int PointsPerLevel = 100, SettingCount = 8;

    public required long Id { get; init; }

    /// <summary>By which logins this account is found: hashes, so that the file tells nobody how to sign in.</summary>
    public Dictionary<LoginPlatform, string> Identities { get; set; } = [];

    public required string FirstName { get; set; }
    public string? LastName { get; set; }

    /// <summary>How the player signed in last.</summary>
    public LoginPlatform Platform { get; set; }
    public long PlatformUid { get; set; }

    public long Experience { get; set; }
    public long Chips { get; set; }
    public long Cash { get; set; }

    /// <summary>Prizes of this day.</summary>
    public long WonToday { get; set; }

    public int[] Settings { get; set; } = new int[SettingCount];
    public bool HidesRatePopup { get; set; }
    public DailyBonus Daily { get; set; } = new();
    public HourlyBonus Hourly { get; set; } = new();

    /// <summary>Until when the player is kept from what.</summary>
    public Dictionary<BanType, DateTimeOffset> Bans { get; set; } = [];

    /// <summary>What the running game costs. It is booked with the result, so a server that is killed costs nobody chips.</summary>
    [JsonIgnore] public long Stake { get; set; }

    /// <summary>What the player may spend, and what every message shows.</summary>
    [JsonIgnore] public long Balance => Chips - Stake;

    [JsonIgnore] public int Level => 1 + (int)(Experience / PointsPerLevel);
    [JsonIgnore] public int ExperiencePercentage => (int)(Experience % PointsPerLevel * 100 / PointsPerLevel);

    /// <summary>False for values that no server has written. Each of them would stop the player at some later moment.</summary>
    [JsonIgnore]
    public bool IsSound =>
        Id is > 0 and < long.MaxValue && Experience >= 0 && Settings.Length == SettingCount && !Identities.ContainsValue(null!)
        && Daily.Segment >= 0 && Daily.Segment < DailyBonus.Segments.Count && Hourly.Step >= 0 && Hourly.Step < HourlyBonus.Prizes.Count;

    /// <summary>The player as others see him.</summary>
    public BasicUserInfoPrint ToCard() => new()
    {
        UserId = Id,
        FirstName = FirstName,
        LastName = LastName,
        Level = Level,
        Chips = Balance,
        PlatformUid = PlatformUid,
        PlatformType = Platform,
        Cash = Cash,
    };

    public bool IsBanned(BanType kind) => Bans.ContainsKey(kind);

    /// <summary>Books a game: the stake is gone, the prize is there.</summary>
    public void Settle(long won)
    {
        (Chips, Stake) = (Chips - Stake + won, 0);
        WonToday += won;
    }

    /// <summary>Adds experience, and the chips that each new level brings.</summary>
    public void Gain(int experience)
    {
        int before = Level;
        Experience += experience;
        for (int level = before + 1; level <= Level; level++) Chips += 50 * Math.Min(level, 100) + 50;
    }

    public void SetLevel(int level) => Experience = (level - 1L) * PointsPerLevel;
}
