using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The remaining seconds of the player's bans.</summary>
public sealed class UserBanModel
{
    const int FiftyDays = 50 * 24 * 3600;

    readonly Dictionary<BanType, int> times = [];

    public int PartnershipTime => this[BanType.partnership];
    public int SoloTime => this[BanType.solo];
    public int FriendTime => this[BanType.friend];
    public int IpTime => this[BanType.ip];
    public int VoiceTime => this[BanType.voice];
    public int PurchaseTime => this[BanType.purchase];

    public int this[BanType type]
    {
        get => times.GetValueOrDefault(type);
        set => times[type] = value;
    }

    public static bool IsPermaBanned(int seconds) => seconds >= FiftyDays;

    /// <param name="bans">Seconds by the kind of ban. If it is null, nothing changes.</param>
    public void Load(Dictionary<string, int>? bans)
    {
        if (bans == null) return;
        foreach (var type in Enum.GetValues<BanType>()) times[type] = bans.GetValueOrDefault(type.ToString());
    }
}
