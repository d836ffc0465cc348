using System.Runtime.CompilerServices;

namespace Quellin.Player;

/// <summary>The server did what the rules don't allow.</summary>
sealed class Complaint(string what) : Exception(what)
{
    public static void Unless(bool holds, [CallerArgumentExpression(nameof(holds))] string rule = "")
    {
        if (!holds) throw new Complaint($"This doesn't hold: {rule}");
    }
}
