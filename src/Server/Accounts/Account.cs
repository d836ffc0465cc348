using System.Text.Json.Serialization;
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>
/// The data that the server stores for a player. Each feature adds one object in a part of this class in its own folder. It must have a
/// setter and a value from the start: an init-only member that an older file lacks is read as null.
/// </summary>
sealed partial class Account
{
    public const int SettingCount = 8;

    const int PointsPerLevel = 100;

    public required long Id { get; init; }

    /// <summary>The logins that lead to this account, as hashes, so that nobody can sign in with the content of the file.</summary>
    public Dictionary<LoginPlatform, string> Identities { get; set; } = [];

    public required string FirstName { get; set; }
    public string? LastName { get; set; }

    /// <summary>The platform of the last login.</summary>
    public LoginPlatform Platform { get; set; }
    public long PlatformUid { get; set; }

    public long Experience { get; set; }
    public long Chips { get; set; }
    public long Cash { get; set; }

    /// <summary>Chips that were won today.</summary>
    public long WonToday { get; set; }

    /// <summary>An older file may have fewer of them. The new ones are 0 then, as in a new account.</summary>
    public int[] Settings
    {
        get;
        set
        {
            Array.Resize(ref value, SettingCount);
            field = value;
        }
    } = new int[SettingCount];

    public bool HidesRatePopup { get; set; }
    public DailyBonus Daily { get; set; } = new();
    public HourlyBonus Hourly { get; set; } = new();

    /// <summary>The player's bans, and when they end.</summary>
    public Dictionary<BanType, DateTimeOffset> Bans { get; set; } = [];

    /// <summary>The bet of the running game. It is taken off with the result, so that a killed server costs nobody chips.</summary>
    [JsonIgnore] public long Stake { get; set; }

    /// <summary>The chips that the player can spend, which all messages contain.</summary>
    [JsonIgnore] public long Balance => Chips - Stake;

    [JsonIgnore] public int Level => 1 + (int)(Experience / PointsPerLevel);
    [JsonIgnore] public int ExperiencePercentage => (int)(Experience % PointsPerLevel * 100 / PointsPerLevel);

    /// <summary>False if a value can't have been written by a server. Such values would cause errors later.</summary>
    [JsonIgnore]
    public bool IsSound =>
        Id is > 0 and < long.MaxValue && Experience >= 0 && !Identities.ContainsValue(null!)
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

    /// <summary>Deducts the bet and adds the prize.</summary>
    public void Settle(long won)
    {
        Chips += won - Stake;
        Stake = 0;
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
