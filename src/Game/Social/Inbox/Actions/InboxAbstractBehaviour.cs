using Microsoft.Extensions.DependencyInjection;
using Quellin.Controls;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The text and the action of a message's button. A kind of message without such a class has no button.</summary>
public abstract class InboxAbstractBehaviour
{
    protected Button ActionButton { get; private set; } = null!;
    protected InboxMessageDataModel Model { get; private set; } = null!;
    protected InboxPanel Panel { get; private set; } = null!;

    public void Init(Button button, InboxMessageDataModel model, InboxPanel panel)
    {
        ActionButton = button;
        Model = model;
        Panel = panel;
        Prepare();
    }

    public abstract void OnButtonClick();

    /// <summary>Sets the button's text, and disables or hides the button if there is nothing to do.</summary>
    protected abstract void Prepare();
}

static class InboxActionRows
{
    public static void AddInboxAction<T>(this BindingTable bindings, InboxActionType type) where T : InboxAbstractBehaviour =>
        bindings.AddKeyedTransient<InboxAbstractBehaviour, T>(type);
}
