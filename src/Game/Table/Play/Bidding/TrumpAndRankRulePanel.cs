/*
 * Collects a suit and a rank rule in two toggle groups and sends them together. Each change in a
 * group runs ShowChoice, which updates the text of the send button and enables it once both are
 * chosen. Show clears the last choice before it opens the panel. If the time runs out, the panel
 * closes and nothing is sent.
 */
using Quellin.Controls;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Asks for the trump and the rank rule at once, in games without partners.</summary>
public sealed class TrumpAndRankRulePanel : ChoicePanel
{
    /// <summary>
    /// The toggles are created in this order, so a toggle's index also finds its rule here.
    /// </summary>
    static readonly RankRule[] Rules = [RankRule.UPTOWN, RankRule.DOWNTOWN];

    readonly ToggleGroup trumpGroup = new(), ruleGroup = new();
    readonly DrawnToggle[] trumps, rules;
    readonly Button sendButton;
    readonly ChooseTrumpAndRankRuleRequestSignal choose;

    public TrumpAndRankRulePanel(CountDownTimer timer, ChooseTrumpAndRankRuleRequestSignal choose) :
        base("Choose trump and rank", 296, timer)
    {
        this.choose = choose;
        trumps = Array.ConvertAll(Enum.GetValues<Suit>(), suit =>
            new DrawnToggle(0, 0, (canvas, area, on, press) => Choices.Suit(canvas, area, suit, on, press), trumpGroup)
            {
                Name = SuitSigns.Name(suit)
            });
        rules = Array.ConvertAll(Rules, rule =>
            new DrawnToggle(0, 0, (canvas, area, on, press) => RankOrder.Draw(canvas, area, rule, on, press), ruleGroup)
            {
                Name = $"{rule}"
            });
        for (int i = 0; i < trumps.Length; i++) AddInRow(trumps[i], i, trumps.Length, 58, 68);
        for (int i = 0; i < rules.Length; i++) AddInRow(rules[i], i, rules.Length, 138, 64);
        AddInRow(sendButton = new("", Kind.Go, SendButtonPressed), 0, 1, 222, 54);
        trumpGroup.Changed += _ => ShowChoice();
        ruleGroup.Changed += _ => ShowChoice();
    }

    /// <summary>
    /// GetValues lists the suits by ascending value, so the cast from index to suit holds as long
    /// as Suit's values run from 0 without gaps. The third toggle, for example, stands for (Suit)2.
    /// </summary>
    Suit? Trump => trumpGroup.Chosen is DrawnToggle chosen ? (Suit)Array.IndexOf(trumps, chosen) : null;
    RankRule? Rank => ruleGroup.Chosen is DrawnToggle chosen ? Rules[Array.IndexOf(rules, chosen)] : null;

    public void Show(int seconds, Action? onClose)
    {
        trumpGroup.Clear();
        ruleGroup.Clear();
        // Brings the button in line with the cleared groups before the panel can be seen.
        ShowChoice();
        Open(seconds, onClose);
    }

    public void SendButtonPressed()
    {
        // The method is public, so it checks for itself that both halves are chosen. The pattern
        // also copies them into locals before the panel closes.
        if (Trump is not { } trump || Rank is not { } rule) return;
        Hide();
        // Code turns the suit into its number in messages, 1 to 4, which differs from the enum's
        // own value.
        choose.Dispatch(trump.Code(), rule);
    }

    void ShowChoice()
    {
        sendButton.Usable = Trump != null && Rank != null;
        string suit = Trump is { } trump ? SuitSigns.Name(trump).ToLowerInvariant() : "", rank = $"{Rank}".ToLowerInvariant();
        sendButton.Text = string.Join(' ', "Play", suit, rank).TrimEnd();
    }
}
