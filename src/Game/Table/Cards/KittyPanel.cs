#pragma warning disable CA1822, IDE0060 // its members are filled in next
using Quellin.Engine;

namespace Quellin.Game;

/// <summary>Six places for the cards that the bid's winner puts away.</summary>
public sealed class KittyPanel : Node
{
    Action? onClose;

    public KittyPanelMediator? Mediator { get; set; }

    /// <param name="onClose">Runs once, when the player has chosen or the panel is hidden.</param>
    public void Show(int seconds, Action? onClose) => this.onClose = onClose;

    public void Hide() => Close();

    /// <param name="autoSelected">The server put it there and knows.</param>
    public void AddCardToKittyPanel(Card card, bool animated, bool autoSelected) { }

    public void RemoveCardFromKittyPanel(Card card) { }

    public int KittyCount() => 0;

    void Close()
    {
        var tell = onClose;
        onClose = null;
        tell?.Invoke();
    }
}
