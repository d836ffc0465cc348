/*
 * Builds two rows of keys, five amounts above three ranking rules, on the glass panel of its base
 * class. Each key draws itself in both states, and the named properties pick out single keys for a
 * stage to light up.
 */
using Quellin.Look;

namespace Quellin.Game;

/// <summary>A copy of the panel on which players bid: the numbers, and the ranking rules.</summary>
sealed class TutorialBidPanel : TutorialPanel
{
    /// <summary>
    /// The amount on the first key: indexes 0 to 4 become 3 to 7.
    /// </summary>
    const int Least = 3;

    static readonly (string Name, Icon Icon)[] RuleNames =
        [("No trump", Icon.NoTrump), ("Uptown", Icon.Uptown), ("Downtown", Icon.Downtown)];

    public TutorialBidPanel() : base("Choose your bid", 202)
    {
        for (int i = 0; i < Amounts.Length; i++)
        {
            string amount = $"{Least + i}";
            Amounts[i] = AddInRow(new TutorialKey((canvas, area, on) =>
            {
                var ink = Buttons.Key(canvas, area, 16, KindOf(on), Press.Normal);
                Look.Text.Center(canvas, amount, Buttons.Face(area, Press.Normal), Look.Text.Title, ink);
            }), i, Amounts.Length, 54, 62);
        }
        for (int i = 0; i < Rules.Length; i++)
        {
            // The order of RuleNames fixes the indexes that NoTrump, Uptown and Downtown use, so
            // change them together.
            var (name, icon) = RuleNames[i];
            var key = new TutorialKey((canvas, area, on) => Buttons.Draw(canvas, area, name, KindOf(on), icon: icon));
            Rules[i] = AddInRow(key, i, Rules.Length, 130, 50);
        }
    }

    public TutorialKey[] Amounts { get; } = new TutorialKey[5];
    public TutorialKey[] Rules { get; } = new TutorialKey[3];

    /// <summary>
    /// The amount less the lowest one gives the index, here 4 - 3 = 1.
    /// </summary>
    public TutorialKey Four => Amounts[4 - Least];
    public TutorialKey NoTrump => Rules[0];
    public TutorialKey Uptown => Rules[1];
    public TutorialKey Downtown => Rules[2];

    static Kind KindOf(bool on) => on ? Kind.Primary : Kind.Secondary;
}
