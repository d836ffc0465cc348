using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Tells a player who has missed his turns what has become of his seat. Add it to the scene; it shows itself.</summary>
public sealed class InactivePopup(PopupManager popups, INetworkService networkService) : Popup("", 580, 396, closes: false)
{
    public enum EPopupType { None, Gameplay, KickedFromGame }

    public bool IsOpen { get; private set; }
    public EPopupType CurrentType { get; private set; }

    public void Show(EPopupType type)
    {
        (IsOpen, CurrentType) = (true, type);
        Show(popups);
    }

    /// <param name="sendRequest">Tells the server that the player is back, if a computer plays for him.</param>
    public void Dismiss(bool sendRequest)
    {
        IsOpen = false;
        if (sendRequest && CurrentType == EPopupType.Gameplay)
        {
            networkService.Send(new InformUserActiveRequest());
            networkService.Send(new GameDataUpdateRequest());
        }
        Dismiss();
        CurrentType = EPopupType.None;
    }
}
