using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Tells the player that the connection is lost. He decides when to try again.</summary>
public sealed class ConnectionErrorPopup : MessagePopup
{
    public enum PopupType { None, Default, AnotherConnection }

    public ConnectionErrorPopup(PopupType type, Action reconnect) : base("No connection", TextOf(type), "Reconnect", reconnect)
    {
        HandlesBackButton = false;
        Priority = PopupPriority.IMMEDIATE; // another popup may need the connection before it can close
    }

    static string TextOf(PopupType type) => type switch
    {
        PopupType.Default => "Connection lost. Please check your internet connection and try to reconnect.",
        PopupType.None or PopupType.AnotherConnection => "Connection closed. Because you have an active connection from another device or browser."
    };
}
