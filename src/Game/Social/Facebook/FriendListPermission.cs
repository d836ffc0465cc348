using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The permission without which the game can't show the friends of a player who has signed in with Facebook.</summary>
static class FriendListPermission
{
    public const string Name = "user_friends";

    public static bool HidesFriendsOf(this IFacebookService facebook, User user) =>
        user.isFacebookUser && !facebook.IsPermissionGranted(Name);
}
