using Quellin.Look;

namespace Quellin.Game;

/// <summary>A copy of the panel on which the bidder chooses the trump suit.</summary>
sealed class TutorialTrumpPanel : TutorialPanel
{
    public TutorialTrumpPanel() : base("Choose the trump suit", 202)
    {
        foreach (var suit in Enum.GetValues<Suit>())
        {
            var key = AddInRow(new TutorialKey((canvas, area, on) => Choices.Suit(canvas, area, suit, on)), (int)suit, 4, 56, 126);
            if (suit == Suit.Clubs) Clubs = key;
        }
    }

    public TutorialKey Clubs { get; } = null!;
}
