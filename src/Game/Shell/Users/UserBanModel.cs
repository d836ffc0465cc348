using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>How long the player is shut out of what, in seconds.</summary>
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

    /// <param name="bans">Seconds by kind. None: nothing is known of a change.</param>
    public void Load(Dictionary<string, int>? bans)
    {
        if (bans == null) return;
        foreach (var type in Enum.GetValues<BanType>()) times[type] = bans.GetValueOrDefault(type.ToString());
    }
}
