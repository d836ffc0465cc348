using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Adds the banners of friends to those of the game, for as long as it runs.</summary>
public sealed class FriendBanners
{
    public FriendBanners(Layers layers, InviteNotificationView invitation, FriendRequestNotificationView request)
    {
        layers.Banners.Add(invitation);
        layers.Banners.Add(request);
    }
}
