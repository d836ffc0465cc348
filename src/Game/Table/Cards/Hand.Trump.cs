using Quellin.Engine;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Shows the trump in the hand: trump cards glow for a while, and the trump's sign appears above them.</summary>
public sealed partial class Hand
{
    public void ShowTrumpAnimation(Suits trump)
    {
        var cards = model.GetTrumpCards(trump);
        if (trump == Suits.NONE || cards.Count == 0) return;
        foreach (var card in cards) card.EnableGlow(1, 1, 2);
        var middle = cards[cards.Count / 2].Position;
        var sign = Add(new TrumpSign { Trump = trump, Position = new(cards.Average(card => card.Position.X), middle.Y + 130, -1) });
        new Timeline(sign).Append(sign.MoveYTo(sign.Position.Y + 40, 2)).Append(sign.FadeTo(0, 1)).Call(sign.Destroy);
    }

    /// <summary>In the plain mode the trump is known from the deal, so it is shown right after it.</summary>
    public void OnDealingAnimationFinished()
    {
        if (model.IsPlain && Mediator != null) ShowTrumpAnimation(Mediator.CurrentTrump);
    }
}
