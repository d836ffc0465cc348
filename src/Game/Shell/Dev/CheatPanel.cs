using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A panel for developers, which can be dragged anywhere.</summary>
public sealed class CheatPanel : Node
{
    const float Margin = 20, Step = 56, ActionsTop = 120, Width = 400;

    static readonly string[] Cheats = ["Chips", "Level", "Win", "Lose"]; // in the server's order, which starts at 1

    readonly string version;
    readonly ServerType server;
    readonly TextField userId = new("User id", Width - 2 * Margin);
    SKPoint hand;

    public CheatPanel(string version, ServerType server, params (string Name, Kind Kind, Action Do)[] actions)
    {
        this.version = version;
        this.server = server;
        Solid = true;
        Size = new(Width, ActionsTop + (actions.Length + 1) * Step + Margin / 2);
        Add(userId, Place.TopLeft(Margin, 60).ByEdge);
        for (int i = 0; i < actions.Length; i++)
        {
            var button = new Button(actions[i].Name, actions[i].Kind, actions[i].Do) { Size = new(Width - 2 * Margin, 46) };
            Add(button, Place.TopLeft(Margin, ActionsTop + i * Step).ByEdge);
        }
        for (int i = 0; i < Cheats.Length; i++) Add(Cheat(i), Place.BottomLeft(Margin + i * 92, Margin).ByEdge);
    }

    /// <summary>Raised with the server's number of the cheat.</summary>
    public event Action<int>? CheatButtonPressed;

    /// <summary>The id of the player who signed in last, shown so that it can be copied.</summary>
    public string UserId { set => userId.Text = value; }

    protected override void Draw(SKCanvas canvas)
    {
        Surfaces.Solid(canvas, new(0, 0, Size.X, Size.Y));
        Icons.Draw(canvas, Icon.Menu, 32, 30, 22, Palette.Mist);
        Text.Draw(canvas, version, 58, 30, Text.Label, Palette.Paper);
        Badges.Tag(canvas, Size.X - 62, 30, server.ToString(), Palette.Gold, Palette.Cocoa);
    }

    protected override bool OnPress(Pointer pointer)
    {
        hand = pointer.Point;
        return true;
    }

    protected override void OnDrag(Pointer pointer)
    {
        Position += new Vector3(pointer.Point.X - hand.X, hand.Y - pointer.Point.Y, 0);
        hand = pointer.Point;
    }

    // The production server doesn't allow cheats.
    Button Cheat(int index) =>
        new(Cheats[index], Kind.Ghost, () => CheatButtonPressed?.Invoke(index + 1)) { Size = new(84, 46), Usable = server == ServerType.Test };
}
