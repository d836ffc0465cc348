using Microsoft.Extensions.DependencyInjection;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>All that the game is made of. Each feature has its own rows.</summary>
public static class QuellinContext
{
    public static BindingTable Bind(Stage stage, DataFolder folder, GameServer server)
    {
        var table = GamingLib.Bind(stage, folder);
        table.AddSingleton(server);
        ShellBindings.Bind(table);
        SessionBindings.Bind(table);
        ScreenBindings.Bind(table);
        LobbyBindings.Bind(table);
        TableBindings.Bind(table);
        PracticeBindings.Bind(table);
        return table;
    }
}
