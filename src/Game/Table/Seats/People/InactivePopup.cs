using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Tells a player who has missed his turns what has become of his seat. Add it to the scene; it shows itself.</summary>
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
        (this.popups, this.userModel, this.pictures) = (popups, userModel, pictures);
        Paper.Add(own, Place.Top(-84, 72));
        Paper.Add(computer, Place.Top(84, 72));
        Paper.Add(new Drawing(38, 38, (canvas, area) => Icons.Draw(canvas, Icon.Forward, area.MidX, area.MidY, 38, Palette.Amber)), Place.Top(72));
        const string message = "You were not active for the last 3 hands.\nComputer plays for you now.";
        Paper.Add(new Label(message, Text.Message, width: Paper.Size.X, align: Align.Center), Place.Top(170));
        Paper.Add(new Button("Sit Again", Kind.Go, () => Dismiss(sendRequest: true)) { Size = new(300, 66) }, Place.Bottom(0).ByEdge);
    }

    /// <summary>The player wants his seat back from the computer.</summary>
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

    /// <param name="sendRequest">The player is back, if a computer plays for him.</param>
    public void Dismiss(bool sendRequest)
    {
        if (sendRequest && CurrentType == EPopupType.Gameplay)
            CameBack?.Invoke();
        Dismiss();
        CurrentType = EPopupType.None;
    }

    /// <summary>The back key is no answer.</summary>
    protected override void Leave() { }

    // It is read in the lobby, so it isn't a part of the table.
    void TellOfEnd() => new MessagePopup("Sorry", userModel.GameResultHistoryInSameTable.IsLastGameWin
        ? "The game is over and you were not active."
        : "You lost the game. You are kicked out from the table because you were not active.", "Okay", kind: Kind.Primary).Show(popups);
}

public sealed class InactivePopupMediator(InactivePopup view, InformUserActiveRequestSignal active, GameDataUpdateRequestSignal update) : Mediator
{
    protected override void OnRegister()
    {
        view.CameBack += active.Dispatch;
        view.CameBack += update.Dispatch;
    }
}
