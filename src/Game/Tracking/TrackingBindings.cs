using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The rows of tracking.</summary>
static class TrackingBindings
{
    public static void Bind(BindingTable _) { }
}
