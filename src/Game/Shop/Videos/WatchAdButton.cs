using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>The button of a popup that starts a rewarded video.</summary>
sealed class WatchAdButton : Button
{
    public static readonly Place AtBottom = Place.Bottom(0).ByEdge;

    public WatchAdButton(float width, Action watch) : base("WATCH", Kind.Go, watch, Look.Icon.Video) => Size = new(width, 66);
}
