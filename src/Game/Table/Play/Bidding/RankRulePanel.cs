using Quellin.Controls;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Asks whether high or low cards win, after a bid without a trump.</summary>
public sealed class RankRulePanel : ChoicePanel
{
    public RankRulePanel(CountDownTimer timer, ChooseRankRuleRequestSignal choose) : base("Choose the rank", 196, timer)
    {
        AddInRow(Key(RankRule.UPTOWN), 0, 2, 64, 106);
        AddInRow(Key(RankRule.DOWNTOWN), 1, 2, 64, 106);

        DrawnButton Key(RankRule rule) => new(0, 0, (canvas, area, press) => RankOrder.Draw(canvas, area, rule, false, press), () =>
        {
            Hide();
            choose.Dispatch((int)rule);
        });
    }

    protected override bool Ticks => false;

    public void Show(int seconds, Action? onClose) => Open(seconds, onClose);
}
