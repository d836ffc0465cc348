/*
 * Shows a button for each suit; a press closes the panel and dispatches the suit's message number.
 * When the time runs out it closes without a choice.
 */
using Quellin.Controls;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>Asks for the trump.</summary>
public sealed class TrumpPanel : ChoicePanel
{
    readonly ChooseTrumpRequestSignal choose;

    public TrumpPanel(CountDownTimer timer, ChooseTrumpRequestSignal choose) : base("Choose the trump suit", 226, timer)
    {
        this.choose = choose;
        foreach (var suit in Enum.GetValues<Suit>())
        {
            var button = new DrawnButton(0, 0, (canvas, area, press) => Choices.Suit(canvas, area, suit, press: press), () => Choose(suit));
            button.Name = SuitSigns.Name(suit);
            // The suit's value serves as its column, so the four suits must have the values 0 to
            // 3.
            AddInRow(button, (int)suit, 4, 64, 136);
        }
    }

    protected override bool Ticks => false;

    public void Show(int seconds, Action? onClose) => Open(seconds, onClose);

    void Choose(Suit suit)
    {
        // onClose runs here, before the request is dispatched.
        Hide();
        choose.Dispatch(new(suit.Code()));
    }
}
