using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The rows of the chat.</summary>
static class ChatBindings
{
    public static void Bind(BindingTable _) { }
}
