/*
 * Shows two buttons, and one press on either closes the panel and dispatches that rank rule as a
 * number. If the time runs out, the panel closes without dispatching anything.
 */
using Quellin.Controls;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Asks whether high or low cards win, after a bid without a trump.</summary>
public sealed class RankRulePanel : ChoicePanel
{
    readonly ChooseRankRuleRequestSignal choose;

    public RankRulePanel(CountDownTimer timer, ChooseRankRuleRequestSignal choose) : base("Choose the rank", 196, timer)
    {
        this.choose = choose;
        AddButton(RankRule.UPTOWN, 0);
        AddButton(RankRule.DOWNTOWN, 1);
    }

    protected override bool Ticks => false;

    public void Show(int seconds, Action? onClose) => Open(seconds, onClose);

    void AddButton(RankRule rule, int index)
    {
        // The false means "not selected": a press decides at once, so there is no selected state
        // to draw.
        var button = new DrawnButton(0, 0, (canvas, area, press) => RankOrder.Draw(canvas, area, rule, false, press), () => Choose(rule));
        button.Name = $"{rule}";
        AddInRow(button, index, 2, 64, 106);
    }

    void Choose(RankRule rule)
    {
        // Closing first runs onClose before the choice goes out.
        Hide();
        choose.Dispatch((int)rule);
    }
}
