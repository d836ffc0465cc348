using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>A screen on which developers test the services of <c>Halvex</c>.</summary>
public sealed class TestView : Node
{
    const float Step = 76;

    static readonly string[] Deeds = ["http", "switchScreen", "logger"];

    public TestView()
    {
        Place = Place.All();
        Add(new Drawing((canvas, area) => Scenery.Calm(canvas, area)), Place.Ground);
        for (int i = 0; i < Deeds.Length; i++)
        {
            string deed = Deeds[i];
            Add(new Button(deed, Kind.Secondary, () => Clicked?.Invoke(deed)) { Size = new(320, 60) }, Place.Center(0, (1 - i) * Step));
        }
    }

    /// <summary>Raised with the button's text.</summary>
    public event Action<string>? Clicked;
}
