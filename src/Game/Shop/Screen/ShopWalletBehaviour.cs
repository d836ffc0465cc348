/*
 * Shows two counters, one for chips and one for cash, and opens the matching shop panel when one
 * is clicked. The view raises Shown when it is enabled, and the mediator answers with the current
 * user. Later changes come through the refresh signal, which carries the old amounts, while the
 * new ones are read from the user model.
 */
using Quellin.Engine;
using Quellin.Look;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The player's chips and cash at the top of the shop. They count after every purchase.</summary>
public sealed class ShopWalletBehaviour : Node
{
    readonly CurrencyCounter coins, cash;

    public ShopWalletBehaviour(Action<ShopController.Panel> open)
    {
        Size = new(324, 42);
        coins = new(Token.Chip, 176, () => open(ShopController.Panel.Coin)) { DifferencePlace = new(-170, 0) }; // below it stands the title
        cash = new(Token.Cash, 130, () => open(ShopController.Panel.Cash)) { DifferencePlace = new(130, 0) };
        Add(coins, Place.Left(0).ByEdge);
        Add(cash, Place.Right(0).ByEdge);
    }

    public event Action? Shown;

    /// <summary>
    /// Passes the current amounts as the old ones too, so there is no difference to count.
    /// </summary>
    public void Show(User user) => UpdateCurrency(user, user.chips, user.Cash, animate: false);

    public void UpdateCurrency(User user, long oldChips, long oldCash, bool animate = true)
    {
        coins.UpdateCurrency(oldChips, user.chips, animate);
        cash.UpdateCurrency(oldCash, user.Cash, animate);
    }

    protected override void OnEnable() => Shown?.Invoke();
}

public sealed class ShopWalletMediator(ShopWalletBehaviour view, UserModel userModel, RefreshUserInfoSignal refreshed,
    LoginSuccessSignal loggedIn) : Mediator
{
    protected override void OnRegister()
    {
        // The user is read from the model at the time of the call, so a user object replaced by a
        // login is picked up.
        view.Shown += () => view.Show(userModel.user);
        Listen(loggedIn, (_, _) => view.Show(userModel.user)); // after a lost connection
        Listen(refreshed, (chips, cash) => view.UpdateCurrency(userModel.user, chips, cash));
    }
}
