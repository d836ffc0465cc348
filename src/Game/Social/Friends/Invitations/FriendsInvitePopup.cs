/*
 * Offers ways to invite friends, and carries out the one that the player picks. The popup itself
 * just draws and raises events; InviteFriendsCommand subscribes to them before it shows the popup,
 * and passes the texts of SharingModel to the sharing service. UpdateSharingCommand fills that
 * model, whose texts are empty until then, so it has to run before an invitation is sent.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Wiring;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The popup with the apps by which friends can be invited. Those that exist only on phones are disabled.</summary>
public sealed class FriendsInvitePopup : Popup
{
    const int Columns = 4;
    const float Gap = 14, WayHeight = 118, WayStep = 132, FirstWay = 146;

    static readonly Avatar[] Faces = [Avatar.Fox, Avatar.Zola, Avatar.Otto, Avatar.Ines, Avatar.Panda];

    /// <summary>
    /// The number of ways added so far, which is also the index of the next one. The order of the
    /// AddWay calls therefore decides the places.
    /// </summary>
    int count;

    public FriendsInvitePopup(int reward) : base("Invite friends", 760, 500)
    {
        ClosesWithScene = true;
        Paper.Add(new Drawing(Paper.Size.X, 90, DrawFaces), Place.Top(0).ByEdge);
        var words = new Label("", Text.Heading) { Signs = [Signs.Of(Token.Chip)] };
        words.Show("Get <sprite=0> <color=#a9690f>{0}</color> for each new friend", TextUtil.GetFormattedChipString(reward));
        Paper.Add(words, Place.Top(108));
        // The lambda looks the event up when the button is clicked. During the constructor nobody
        // has subscribed yet, so the event passed directly would be null, and AddWay would disable
        // the button.
        AddWay(Icon.Facebook, "Facebook", () => FacebookClicked?.Invoke());
        AddWay(Icon.Phone, "WhatsApp");
        AddWay(Icon.Fast, "Messenger");
        AddWay(Icon.Chat, "Message");
        AddWay(Icon.Hash, "Twitter", () => TwitterClicked?.Invoke());
        AddWay(Icon.Inbox, "Mail", () => MailClicked?.Invoke());
        AddWay(Icon.Share, "More", () => MoreClicked?.Invoke());
    }

    public event Action? FacebookClicked, TwitterClicked, MailClicked, MoreClicked;

    void AddWay(Icon sign, string name, Action? click = null)
    {
        // With a paper 760 wide, a step is (760 + 14) / 4 = 193.5 and a button 179.5. The second
        // row is shifted by half a step, 96.75, which centres it because it has three ways, one
        // fewer than the first. "Mail" has index 5, so it lies at x = 96.75 + 193.5 = 290.25 and y
        // = 146 + 132 = 278.
        float step = (Paper.Size.X + Gap) / Columns, shift = count < Columns ? 0 : step / 2;
        var way = new DrawnButton(step - Gap, WayHeight, (canvas, area, press) => DrawWay(canvas, area, sign, name, press), click);
        way.Name = name;
        // A way without an action is still drawn, but can't be used.
        way.Usable = click != null;
        Paper.Add(way, Place.TopLeft(shift + count % Columns * step, FirstWay + count / Columns * WayStep).ByEdge);
        count++;
    }

    static void DrawWay(SKCanvas canvas, SKRect area, Icon sign, string name, Press press)
    {
        var ink = Buttons.Key(canvas, area, 16, Kind.Secondary, press);
        var face = Buttons.Face(area, press);
        Icons.Draw(canvas, sign, face.MidX, face.MidY - 14, 44, ink);
        Text.Draw(canvas, name, face.MidX, face.Bottom - 22, Text.Label, ink, Align.Center);
    }

    static void DrawFaces(SKCanvas canvas, SKRect area)
    {
        // The 2 is the index of the middle one of five faces, so the offsets run from -124 to 124.
        // Another number of faces needs another middle.
        for (int i = 0; i < Faces.Length; i++) Avatars.Draw(canvas, Faces[i], area.MidX + (i - 2) * 62, area.Top + 40, 34);
    }
}

/// <summary>Opens the popup for inviting friends, and handles its buttons.</summary>
public sealed class InviteFriendsCommand(PopupManager popups, ISharingService sharing, SharingModel invitation, UserModel userModel,
    IFacebookService facebook, FacebookFriendPermissionSignal askPermission) : Command
{
    public override void Execute()
    {
        var popup = new FriendsInvitePopup(userModel.gameSettings?.FriendInviteReward ?? 0);
        popup.FacebookClicked += InviteAtFacebook;
        popup.TwitterClicked += () => sharing.TwitterShare(invitation.Text, invitation.Link);
        popup.MailClicked += () => sharing.MailShare(invitation.Subject, invitation.TextWithLink);
        popup.MoreClicked += () => sharing.MoreShare(invitation.Text, invitation.Link);
        popup.Show(popups);
    }

    void InviteAtFacebook()
    {
        // A guest shares the link, and a player who has granted the permission invites through
        // Facebook. In the remaining case this click just asks for the permission and sends no
        // invitation.
        if (userModel.user.isGuest) sharing.FacebookShare(invitation.Subject, invitation.Text, invitation.Link);
        else if (facebook.IsPermissionGranted(FriendListPermission.Name)) facebook.InviteFriends();
        else askPermission.Dispatch();
    }
}

/// <summary>Applies the invitation settings from the login response.</summary>
public sealed class UpdateSharingCommand(UserModel userModel, SharingModel sharing) : Command
{
    public override void Execute() => sharing.Update(userModel.gameSettings?.invite_friend);
}
