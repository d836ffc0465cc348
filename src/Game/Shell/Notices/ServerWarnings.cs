using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Shows warnings of the local server in any scene.</summary>
public sealed class ServerWarnings
{
    public ServerWarnings(GameServer server, Stage stage, PopupManager popups) =>
        server.Warned += (title, text) => stage.Post(() => new MessagePopup(title, text, "OK").Show(popups));
}
