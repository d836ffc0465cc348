using Quellin.Look;

namespace Quellin.Game;

public sealed class LobbySettings(SettingsView panel) : ILobbyAddOn
{
    public void AddTo(FancyLobbyView lobby)
    {
        lobby.Panels.Add(panel);
        lobby.FooterRight.Put(new FooterButton(Icon.Settings, "Settings", panel.Open), order: 0);
    }
}

public sealed class TableSettings(SettingsPanel panel) : ITableAddOn
{
    public bool InPractice => true;

    public void AddTo(TableScreen table)
    {
        table.Panels.Add(panel);
        table.Header.AddTool(Icon.Settings, "Settings", panel.Open, order: 0);
    }
}
