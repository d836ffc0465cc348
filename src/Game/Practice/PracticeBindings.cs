using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The rows of the practice table.</summary>
static class PracticeBindings
{
    public static void Bind(BindingTable table) => table.On<ContinuePracticeSignal>();
}
