/*
 * Turns the player's actions on the kitty panel into request signals: each added or removed card
 * is sent at once by its index, the final discard on its own. The panel can reach it only after
 * OnRegister.
 */
using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class KittyPanelMediator(KittyPanel view, ChooseKittyRequestSignal choose, CompleteKittyRequestSignal complete,
    CompleteKittyResponseSignal completed, LoadingWidgetService loading) : Mediator
{
    const int KittyActionRemove = 0, KittyActionAdd = 1;

    public void CardAdded(int cardIndex) => choose.Dispatch(new(cardIndex, KittyActionAdd));

    public void CardRemoved(int cardIndex) => choose.Dispatch(new(cardIndex, KittyActionRemove));

    public void Discard()
    {
        // The loading display is given the completion signal before the request goes out, so an
        // immediate answer isn't missed.
        loading.ShowCanvasWithHideSignals(completed);
        complete.Dispatch(new CompleteKittyRequest());
    }

    protected override void OnRegister() => view.Mediator = this;
}
