#pragma warning disable CA1822, CS0067, IDE0060 // its members are filled in next
using Quellin.Engine;

namespace Quellin.Game;

/// <summary>The cards of the last trick, and those that are still out.</summary>
public sealed class TableCardsPanelController : Node
{
    /// <summary>Shows once what the panel can do for the player.</summary>
    public void Preview(float duration) { }

    /// <summary>A trick; an empty place for a seat that played nothing.</summary>
    public void SetCards(CardModel?[] cards, bool animate) { }

    public void PlayCard(CardModel model) { }

    /// <summary>Ids of the cards that are still out.</summary>
    public void SetRemainingCards(int[]? cards) { }

    public void ResetRemainingCards() { }
    public void Reset() { }
}
