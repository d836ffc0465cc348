/*
 * Plays the same short scene for each ranking rule: a table with the dealt cards, the bid panel, a
 * key that lights up and an example. The subclasses supply only the words and the key. Play must
 * run before OnNext, which fades out what Play has shown.
 */
using Quellin.Engine;

namespace Quellin.Game;

/// <summary>Explains one of the rules of a bid: its button is selected, and an example follows.</summary>
abstract class RankingRuleStage(string text, string example) : TutorialStage
{
    public override string Text => text;

    protected TutorialBidPanel Panel { get; private set; } = null!;
    /// <summary>
    /// Read only once Panel is set, because the subclasses look the key up in it.
    /// </summary>
    protected abstract TutorialKey Key { get; }

    public override void Play(Timeline sequence)
    {
        Add(new TutorialTable(Sound, TutorialCards.Dealt));
        Panel = Add(new TutorialBidPanel());
        // The example follows when the key is fully lit, after one second.
        sequence.Append(Key.LightTo(1, 1)).Append(Panel.RevealExample(example));
    }

    /// <summary>
    /// Here both fades start together, unlike in Play.
    /// </summary>
    public override Timeline OnNext() => new Timeline(this).Append(Key.LightTo(0, 1)).Join(Panel.HideExample());
}

sealed class TutorialStage5() : RankingRuleStage(
    "[UPTOWN] (High) means you intend to name a trump suit,\n and that high cards will win.", "High cards win:  A  K  Q  J  ...  2")
{
    protected override TutorialKey Key => Panel.Uptown;
}

sealed class TutorialStage6() : RankingRuleStage(
    "[DOWNTOWN] (Low) means you intent to name a trump suit,\n and that low cards will win.", "Low cards win:  A  2  3  4  ...  K")
{
    protected override TutorialKey Key => Panel.Downtown;
}

sealed class TutorialStage7() : RankingRuleStage(
    "[NO TRUMP] means that there will be no trump suit, and that if you\n"
    + "win the bidding you will then determine whether high or low cards\nwill have preference.",
    "The leading suit always wins.")
{
    protected override TutorialKey Key => Panel.NoTrump;
}
