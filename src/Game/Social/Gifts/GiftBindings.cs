/*
 * Registers the shared gift catalogue, the panel, which is created anew for each use, two add-ons
 * for the table, and the commands that run on login and on gift messages.
 */
using Microsoft.Extensions.DependencyInjection;
using Quellin.Wiring;

namespace Quellin.Game;

static class GiftBindings
{
    public static void Bind(BindingTable bindings)
    {
        bindings.AddSingleton<GiftsModel>();
        bindings.AddTransient<GiftsPanel>();
        bindings.AddToTable<GiftsController>();
        bindings.AddToTable<TableGifts>();
        bindings.On<StartPostLoginProcedureSignal>().Run<CheckGiftsCommand>();
        bindings.On<SendGiftRequestSignal>().Run<SendGiftRequestCommand>();
        bindings.On<SendGiftResponseSignal>().Run<SendGiftResponseCommand>();
    }
}
