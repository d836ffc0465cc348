using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Shows in any scene what the game's own server has to say.</summary>
public sealed class ServerWarnings
{
    public ServerWarnings(GameServer server, Stage stage, PopupManager popups) =>
        server.Warned += (title, text) => stage.Post(() => new MessagePopup(title, text, "OK").Show(popups));
}
