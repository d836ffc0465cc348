using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>A screen on which developers test the services of <c>Halvex</c>.</summary>
public sealed class TestView : Node
{
    const float Step = 76;

    static readonly string[] Actions = ["http", "switchScreen", "logger"];

    public TestView()
    {
        Place = Place.All();
        Add(new Drawing((canvas, area) => Scenery.Calm(canvas, area)), Place.Ground);
        for (int i = 0; i < Actions.Length; i++)
        {
            string action = Actions[i];
            Add(new Button(action, Kind.Secondary, () => Clicked?.Invoke(action)) { Size = new(320, 60) }, Place.Center(0, (1 - i) * Step));
        }
    }

    /// <summary>Raised with the button's text.</summary>
    public event Action<string>? Clicked;
}
