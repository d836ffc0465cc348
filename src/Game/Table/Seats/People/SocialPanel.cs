using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>The people at the table.</summary>
public sealed class SocialPanel : SidePanel
{
    public SocialPanel(PlayersScroller players) : base(430)
    {
        Duration = 0.27f;
        Body.Add(new Label("Players", Text.Title, Palette.Paper), Place.TopLeft(4, 26) with { Pivot = new(0, 0.5f) });
        players.Size = new(Body.Size.X, Body.Size.Y - 62);
        Body.Add(players, Place.Bottom(0).ByEdge);
    }
}
