/*
 * Places the list of people above two switches, each of which starts with the value of its setting
 * and writes changes back to it. The list's height follows the panel's and leaves the bottom 104
 * units to the switches.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>Lists the people at the table, with switches for their speech bubbles.</summary>
public sealed class PlayersPanel : Node
{
    const float Switches = 104;

    public PlayersPanel(PlayersScroller players, SettingsModel settings)
    {
        Add(players, size =>
        {
            players.Size = new(size.X, size.Y - Switches);
            return Place.Top(0).ByEdge;
        });
        AddSwitch("Players' speech bubbles", 72, settings.PlayerChatBubbles, on => settings.PlayerChatBubbles = on);
        AddSwitch("Watchers' speech bubbles", 20, settings.SpectatorChatBubbles, on => settings.SpectatorChatBubbles = on);
    }

    /// <summary>
    /// Both pivots are at half height, so up is the middle of the row, measured from the bottom
    /// edge.
    /// </summary>
    void AddSwitch(string name, float up, bool on, Action<bool> changed)
    {
        Add(new Label(name, Text.Body, Palette.Paper), Place.BottomLeft(4, up) with { Pivot = new(0, 0.5f) });
        Add(new Switch(on, changed) { Name = name }, Place.BottomRight(0, up) with { Pivot = new(1, 0.5f) });
    }
}
