using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Adds the notifications about friends to the game's notifications.</summary>
public sealed class FriendBanners
{
    public FriendBanners(Layers layers, InviteNotificationView invitation, FriendRequestNotificationView request)
    {
        layers.Banners.Add(invitation);
        layers.Banners.Add(request);
    }
}
