/*
 * Registers the shop's services, commands and mediators in the binding table. Bind is the entry
 * point and calls three helpers, for the store, the videos and the inbox actions. A typical path
 * through these rows starts in a view: its mediator dispatches a request signal, the command bound
 * to that signal sends the request, and the command bound to the response signal updates the
 * shared services. Views then hear of the change through further signals.
 */
using Microsoft.Extensions.DependencyInjection;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The rows of the shop.</summary>
static class ShopBindings
{
    public static void Bind(BindingTable bindings)
    {
        bindings.AddSingleton<IEmojiService, EmojiService>();
        // One instance has to serve the table's background, the settings panel and the colour
        // commands, since a selection made by a command is read from the same list by the
        // mediators.
        bindings.AddSingleton<ITableColorService, TableColorService>();
        bindings.AddSingleton<RemainingCardsService>();
        // Shared for the same reason: the request command opens a purchase here, the response
        // command ends it, and the colour panel asks whether it is still open.
        bindings.AddSingleton<CashPurchases>();
        bindings.AddSingleton<CashShortfall>();
        bindings.AddSingleton<CashBalance>();
        bindings.AddSingleton<BuyCoinsButton>();
        bindings.AddSingleton<ShowBuyCoinsNotification>();
        BindStore(bindings);
        BindVideos(bindings);
        BindInboxActions(bindings);
        // Transient, so each request to the container yields a new controller, unlike the
        // singletons around it.
        bindings.AddTransient<RemainingCardsController>();
        bindings.AddToTable<TableRemainingCards>();
        bindings.AddSingleton<LobbySaleBehaviour>();
        bindings.AddToLobby<LobbyShop>();
        bindings.AddArrivalStep<ShopOnArrival>(ArrivalOrder.Closing);
        // Two commands share this row. Forgetting is listed ahead of the request for the new
        // catalogue; the other way round, it could discard what the request brings.
        bindings.On<StartPostLoginProcedureSignal>().Run<ForgetCashItemsCommand>().Run<SendEmptyRequestCommand<GetCashItemsInfoRequest>>();
        // The same command is bound to logout, so the items of one user aren't carried over to the
        // next.
        bindings.On<UserLogoutSignal>().Run<ForgetCashItemsCommand>();
        bindings.On<GetCashItemsInfoResponseSignal>().Run<GetCashItemsInfoResponseCommand>();
        bindings.On<BuyEmojiSetRequestSignal>().Run<BuyEmojiSetRequestCommand>();
        bindings.On<BuyEmojiSetResponseSignal>().Run<BuyEmojiSetResponseCommand>();
        // Buying and selecting a colour each need a pair of rows. Without the response row a
        // purchase would be sent, but its result would not reach the colour service or the cash
        // balance.
        bindings.On<BuyTableColorRequestSignal>().Run<BuyTableColorRequestCommand>();
        bindings.On<BuyTableColorResponseSignal>().Run<BuyTableColorResponseCommand>();
        bindings.On<SelectTableColorRequestSignal>().Run<SelectTableColorRequestCommand>();
        bindings.On<SelectTableColorResponseSignal>().Run<SelectTableColorResponseCommand>();
        bindings.On<BuyRemainingCardsRequestSignal>().Run<BuyRemainingCardsRequestCommand>();
        bindings.On<BuyRemainingCardsResponseSignal>().Run<BuyRemainingCardsResponseCommand>();
        bindings.On<BuyFeaturesRequestSignal>().Run<BuyFeaturesRequestCommand>();
        bindings.On<BuyFeaturesResponseSignal>().Run<BuyFeaturesResponseCommand>();
        // Mediators receive signals and services, while their views know just events and methods.
        // TableBackground, for example, has a Color, and its mediator finds out which one to set.
        bindings.Mediate<TableBackground, TableBackgroundMediator>();
        bindings.Mediate<TableColorPanel, TableColorPanelMediator>();
        bindings.Mediate<ShopController, ShopMediator>();
        bindings.Mediate<BuyCoinsPanel, BuyCoinsPanelMediator>();
        bindings.Mediate<ShopWalletBehaviour, ShopWalletMediator>();
        bindings.Mediate<ShopMainPanelController, ShopMainPanelMediator>();
        bindings.Mediate<ShopCurrencyController, ShopCurrencyMediator>();
        bindings.Mediate<ShopEmojiPanelController, ShopEmojiPanelMediator>();
        bindings.Mediate<ShopTableColorPanelController, ShopTableColorPanelMediator>();
        bindings.Mediate<ShopRemainingCardsController, ShopRemainingCardsMediator>();
    }

    static void BindStore(BindingTable bindings)
    {
        bindings.AddSingleton<ProductModel>();
        bindings.AddSingleton<IBillingPlugin, StorePlugin>();
        // Whoever asks for BillingProxy receives the Android class, so callers depend on the base
        // type alone.
        bindings.AddSingleton<BillingProxy, AndroidBillingProxy>();
        bindings.AddSingleton<BillingFacade>();
        bindings.AddSingleton<PaymentScreening>();
        bindings.AddSingleton<IBillingLibraryHelper, BillingLibraryHelper>();
        // ShopOrigin subscribes to OpenShopSignal in its constructor. It has to exist before the
        // shop is first opened, or the origin of that opening is missed.
        bindings.AddStarted<ShopOrigin>();
        bindings.AddSingleton<PurchaseGate>();
        bindings.AddSingleton<PurchaseReports>();
        bindings.AddTransient<InGameBuyCoinsView>();
        bindings.AddSingleton<SpecialOfferController>();
        // The factory returns the singleton registered above. Naming the class as the
        // implementation here would create a second controller with its own state.
        bindings.AddKeyedSingleton<ILobbyPrompt>(PromptOrder.SpecialOffer,
            (services, _) => services.GetRequiredService<SpecialOfferController>());
        bindings.On<JoinTableSignal>().Run<RequestOfferAtTableCommand>();
        bindings.On<SpecialOfferRequestSignal>().Run<SpecialOfferRequestCommand>();
        bindings.AddToTable<TableStore>();
        // Bind has a row for this signal as well. It calls BindStore before it reaches that row,
        // so this one is entered in the table first.
        bindings.On<StartPostLoginProcedureSignal>().Run<InitializeBillingLibraryCommand>();
        bindings.On<QueryInventoryRequestSignal>().Run<QueryInventoryCommand>();
        bindings.On<StartRetryPurchasedProductsSignal>().Run<RetryPurchasedProductsCommand>();
        bindings.On<StartPurchaseProductSignal>().Run<PurchaseProductCommand>();
        bindings.On<PurchaseFailedSignal>().Run<TellPurchaseFailedCommand>();
        bindings.On<StartVerifyPurchasedProductSignal>().Run<VerifyPurchasedProductCommand>();
        // Logout has a second row in Bind. This one concerns the store's products, that one the
        // cash items.
        bindings.On<UserLogoutSignal>().Run<ForgetProductsCommand>();
    }

    static void BindVideos(BindingTable bindings)
    {
        bindings.AddSingleton<VideoPlayer>();
        bindings.AddSingleton<IAdsService, EngineAdsService>();
        bindings.AddSingleton<AdsTools>();
        bindings.AddToLobby<LobbyAdsController>();
        bindings.AddPrompt<VideoProgressPrompt>(PromptOrder.VideoProgress);
        bindings.AddPrompt<VideoSuggestionPrompt>(PromptOrder.VideoSuggestion);
    }

    static void BindInboxActions(BindingTable bindings)
    {
        bindings.AddInboxAction<StoreBehaviour>(InboxActionType.Store);
        bindings.AddInboxAction<SubscribeBehaviour>(InboxActionType.Subscribe);
        bindings.AddInboxAction<BuyFeaturesBehaviour>(InboxActionType.BuyFeature);
        bindings.AddInboxAction<BuyNowBehaviour>(InboxActionType.BuyNow);
        bindings.AddInboxAction<WatchBehaviour>(InboxActionType.Watch);
    }
}
