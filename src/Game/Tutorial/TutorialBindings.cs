using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The rows of the tutorial.</summary>
static class TutorialBindings
{
    public static void Bind(BindingTable _) { }
}
