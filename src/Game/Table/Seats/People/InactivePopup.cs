using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>
/// Tells a player who has missed his turns that a computer plays for him, or that he has lost his seat. Add it to the scene; it opens by
/// itself.
/// </summary>
public sealed class InactivePopup : Popup
{
    public enum EPopupType { None, Gameplay, KickedFromGame }

    readonly PopupManager popups;
    readonly UserModel userModel;
    readonly ProfilePictureHelper pictures;
    readonly ProfilePicture own = new(92), computer = new(92);

    public InactivePopup(PopupManager popups, UserModel userModel, ProfilePictureHelper pictures) :
        base("Knock Knock!", 580, 396, closes: false)
    {
        this.popups = popups;
        this.userModel = userModel;
        this.pictures = pictures;
        Paper.Add(own, Place.Top(-84, 72));
        Paper.Add(computer, Place.Top(84, 72));
        Paper.Add(new Drawing(38, 38, (canvas, area) => Icons.Draw(canvas, Icon.Forward, area.MidX, area.MidY, 38, Palette.Amber)),
            Place.Top(72));
        const string message = "You were not active for the last 3 hands.\nComputer plays for you now.";
        Paper.Add(new Label(message, Text.Message, width: Paper.Size.X, align: Align.Center), Place.Top(170));
        Paper.Add(new Button("Sit Again", Kind.Go, () => Dismiss(sendRequest: true)) { Size = new(300, 66) }, Place.Bottom(0).ByEdge);
    }

    /// <summary>Raised when the player wants to take over from the computer again.</summary>
    public event Action? CameBack;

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

    /// <param name="sendRequest">True if the player takes over from the computer again.</param>
    public void Dismiss(bool sendRequest)
    {
        if (sendRequest && CurrentType == EPopupType.Gameplay)
            CameBack?.Invoke();
        Dismiss();
        CurrentType = EPopupType.None;
    }

    /// <summary>The back button doesn't close the popup.</summary>
    protected override void Leave() { }

    // The player reads it in the lobby, so it isn't part of the table.
    void TellOfEnd() => new MessagePopup("Sorry", userModel.GameResultHistoryInSameTable.IsLastGameWin
        ? "The game is over and you were not active."
        : "You lost the game. You are kicked out from the table because you were not active.", "Okay", kind: Kind.Primary).Show(popups);
}

public sealed class InactivePopupMediator(InactivePopup view, InformUserActiveRequestSignal active, GameDataUpdateRequestSignal update) :
    Mediator
{
    protected override void OnRegister()
    {
        view.CameBack += active.Dispatch;
        view.CameBack += update.Dispatch;
    }
}
