/*
 * Carries the purchase of lives to the server and its answer back into the models. The request
 * command shows the waiting canvas and sends the choice; the response command books the new
 * balances, reports the purchase and dispatches BuyLivesSignal, which also hides the canvas.
 */
using System.Globalization;
using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class BuyLivesRequestCommand(int action, INetworkService network, LoadingWidgetService waiting, BuyLivesSignal answered) : Command
{
    public override void Execute()
    {
        waiting.ShowCanvasWithHideSignals(answered);
        // Any action above the second package is sent as a cancellation.
        network.Send(new BuyLivesRequest(action > BuyLivesRequest.SecondPackage ? BuyLivesRequest.Cancel : action));
    }
}

/// <summary>Applies the purchase of lives. The popup is also told of a refusal, so that its buttons are enabled again.</summary>
public sealed class BuyLivesResponseCommand(BuyLivesResponse response, TreasureHuntModel hunt, UserModel userModel, IHTrackManager track,
    RefreshUserInfoSignal refreshed, BuyLivesSignal bought) : Command
{
    public override void Execute()
    {
        if (response.isSuccess()) Book();
        // Dispatched after booking, so that listeners find the new values in the models.
        bought.Dispatch(response);
    }

    void Book()
    {
        var user = userModel.user;
        // The server sends only new balances, so the old ones are kept here to work out the price
        // and to tell the listeners of refreshed.
        long chips = user.chips, cash = user.Cash;
        user.chips = response.RemainingCoins;
        user.Cash = response.RemainingCash;
        hunt.User.RemainingLife = Math.Clamp(response.RemainingLives, 0, TreasureHuntModel.StartLives);
        hunt.User.LifePackages = [];
        refreshed.Dispatch(chips, cash);
        // Falling cash means that cash was paid. From 20 to 15 it reports 5 cash; with cash
        // unchanged and chips from 5000 to 4000, 1000 coins. A success that leaves no lives isn't
        // reported as a purchase.
        if (response.RemainingLives > 0)
            Report(isCash: user.Cash < cash, price: (int)(user.Cash < cash ? cash - user.Cash : chips - user.chips));
    }

    void Report(bool isCash, int price)
    {
        string step = hunt.User.CurrentStep.ToString(CultureInfo.InvariantCulture);
        string lives = hunt.User.RemainingLife.ToString(CultureInfo.InvariantCulture);
        track.LogTreasureHunt(new("life_bought", step, lives, isCash ? "cash" : "coin", HTrackHelper.getGenus(userModel, 0)),
            hunt.UniqueSessionId, price);
    }
}
