namespace Quellin.Game;

/// <summary>Settings that the server can change without a new version of the game.</summary>
public sealed class GameSettings
{
    const int DefaultReward = 100;

    public int invite_friend_reward { get; set; }
    public WebInviteFriend? invite_friend { get; set; }
    public string? game_theme { get; set; }
    public string? payment_theme { get; set; }
    [Lenient] public SpecialOfferSettings? special_offer { get; set; }

    public int FriendInviteReward => invite_friend_reward == 0 ? DefaultReward : invite_friend_reward;
}
