using Quellin.Engine;

namespace Quellin.Game;

/// <summary>A window over all screens of the game, such as the store's. It handles the Escape key itself.</summary>
abstract class ForegroundWindow : Node
{
    Stage? stage;

    protected ForegroundWindow()
    {
        Place = Place.All();
        Solid = Modal = AsOne = true;
    }

    public void Close()
    {
        Touchable = false;
        FadeTo(0, 0.2f).Then(Destroy);
    }

    protected abstract void OnEscape();

    protected override void OnCreate()
    {
        stage = Stage;
        stage!.KeyPressed += OnKeyPressed;
        Alpha = 0;
        Arriving = true;
        FadeTo(1, 0.3f).Then(() => Arriving = false);
    }

    protected override void OnDestroy() => stage?.KeyPressed -= OnKeyPressed;

    void OnKeyPressed(KeyPress press)
    {
        if (press is { Key: Key.Escape, Repeat: false }) OnEscape();
    }
}
