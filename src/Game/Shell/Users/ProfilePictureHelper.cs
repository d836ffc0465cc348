using System.Globalization;
using System.Runtime.CompilerServices;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Finds the picture of a player.</summary>
public sealed class ProfilePictureHelper(TextureRequestClient textures, ServerModel servers, IFacebookService facebook)
{
    const int FacesOfNobody = 6, FacebookSize = 256;

    public void RequestProfilePicture(User? user, ProfilePicture target)
    {
        if (user is null) return;
        string uid = string.IsNullOrEmpty(user.uid) ? NumberOf(user) : user.uid;
        if (user.isBot) target.Show(Avatar.Computer);
        else RequestProfilePicture(uid, user.platform == LoginPlatform.GUEST ? 0 : user.platformUID, user.platform, target);
    }

    /// <summary>For lists that contain only these values of a player.</summary>
    public void RequestProfilePicture(string uid, long platformUid, LoginPlatform platform, ProfilePicture target)
    {
        target.Show(platform is LoginPlatform.GUEST or LoginPlatform.FACEBOOK ? FaceOf(platformUid == 0 ? uid : $"{platformUid}") : Avatar.Blank);
        if (uid.StartsWith('-')) textures.Request(target, GetBotAvatarUrl(uid));
        else if (platform == LoginPlatform.FACEBOOK && platformUid != 0) textures.Request(target, GetFacebookAvatarUrl($"{platformUid}"));
    }

    /// <summary>For players whose photograph has an address. Without one, their picture on Facebook is shown.</summary>
    public void RequestProfilePicture(string url, string uid, ProfilePicture target) =>
        textures.Request(target, url == "" ? GetFacebookAvatarUrl(uid) : url);

    /// <summary>The address of a computer player's photograph.</summary>
    public string GetBotAvatarUrl(string uid) => $"{servers.ImageHostUrl}prod_user_images/{uid[1..]}.jpg";

    public string GetFacebookAvatarUrl(string uid) => facebook.GetUserPictureUrl(uid, FacebookSize, FacebookSize);

    // A player without an id keeps the same avatar while his object exists.
    static string NumberOf(User user) => (RuntimeHelpers.GetHashCode(user) % FacesOfNobody).ToString(CultureInfo.InvariantCulture);

    // Uses the last digit, so that a player has the same avatar on every screen.
    static Avatar FaceOf(string number) => number != "" && char.IsAsciiDigit(number[^1]) ? Avatar.Nora + (number[^1] - '0') : Avatar.Blank;
}
