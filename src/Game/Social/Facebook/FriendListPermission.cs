using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>A player with a Facebook account sees his friends only if Facebook may name them to the game.</summary>
static class FriendListPermission
{
    public const string Name = "user_friends";

    public static bool HidesFriendsOf(this IFacebookService facebook, User user) =>
        user.isFacebookUser && !facebook.IsPermissionGranted(Name);
}
