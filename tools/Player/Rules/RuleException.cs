using System.Runtime.CompilerServices;

namespace Quellin.Player;

/// <summary>The server has broken the rules of the game or of its protocol.</summary>
sealed class RuleException(string message) : Exception(message)
{
    public static void Require(bool holds, [CallerArgumentExpression(nameof(holds))] string rule = "")
    {
        if (!holds) throw new RuleException($"Not true: {rule}");
    }
}
