using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Tells a player who has missed his turns what has become of his seat. Add it to the scene; it shows itself.</summary>
public sealed class InactivePopup : Popup
{
    public enum EPopupType { None, Gameplay, KickedFromGame }

    readonly PopupManager popups;
    readonly INetworkService networkService;
    readonly UserModel userModel;
    readonly ProfilePictureHelper pictures;
    readonly ProfilePicture own = new(92), computer = new(92);

    public InactivePopup(PopupManager popups, INetworkService networkService, UserModel userModel, ProfilePictureHelper pictures) :
        base("Knock Knock!", 580, 396, closes: false)
    {
        (this.popups, this.networkService, this.userModel, this.pictures) = (popups, networkService, userModel, pictures);
        Paper.Add(own, Place.Top(-84, 72));
        Paper.Add(computer, Place.Top(84, 72));
        Paper.Add(new Drawing(38, 38, (canvas, area) => Icons.Draw(canvas, Icon.Forward, area.MidX, area.MidY, 38, Palette.Amber)), Place.Top(72));
        const string message = "You were not active for the last 3 hands.\nComputer plays for you now.";
        Paper.Add(new Label(message, Text.Message, width: Paper.Size.X, align: Align.Center), Place.Top(170));
        Paper.Add(new Button("Sit Again", Kind.Go, () => Dismiss(sendRequest: true)) { Size = new(300, 66) }, Place.Bottom(0).ByEdge);
    }

    public bool IsOpen => CurrentType != EPopupType.None;
    public EPopupType CurrentType { get; private set; }

    public void Show(EPopupType type)
    {
        CurrentType = type;
        if (type == EPopupType.KickedFromGame)
        {
            TellOfEnd();
            return;
        }
        pictures.RequestProfilePicture(userModel.user, own);
        computer.Show(Avatar.Computer);
        Show(popups);
    }

    /// <param name="sendRequest">Tells the server that the player is back, if a computer plays for him.</param>
    public void Dismiss(bool sendRequest)
    {
        if (sendRequest && CurrentType == EPopupType.Gameplay)
        {
            networkService.Send(new InformUserActiveRequest());
            networkService.Send(new GameDataUpdateRequest());
        }
        Dismiss();
        CurrentType = EPopupType.None;
    }

    /// <summary>The back key is no answer.</summary>
    protected override void Leave() { }

    // It is read in the lobby, so it isn't a part of the table.
    void TellOfEnd() => new MessagePopup("Sorry", userModel.GameResultHistoryInSameTable.IsLastGameWin
        ? "You lost the game because the game is over and you were not active."
        : "You lost the game. You are kicked out from the table because you were not active.", "Okay", kind: Kind.Primary).Show(popups);
}
