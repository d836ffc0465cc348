using Microsoft.Extensions.DependencyInjection;
using Quellin.Controls;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>What the button of one kind of message says and does. Without one for its kind a message has no button.</summary>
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

    /// <summary>Writes on the button, and switches it off or hides it if there is nothing to do.</summary>
    protected abstract void Prepare();
}

static class InboxActionRows
{
    public static void AddInboxAction<T>(this BindingTable bindings, InboxActionType type) where T : InboxAbstractBehaviour =>
        bindings.AddKeyedTransient<InboxAbstractBehaviour, T>(type);
}
