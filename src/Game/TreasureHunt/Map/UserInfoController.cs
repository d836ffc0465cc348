using Quellin.Engine;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The wallets of the map. They show the player's balance, but for a prize that he has still to collect.</summary>
public sealed class UserInfoController : Node
{
    readonly CurrencyCounter chips, cash;
    long shownChips, shownCash;
    TreasureHuntModel.Reward uncollected = TreasureHuntModel.Reward.Nothing;

    public UserInfoController()
    {
        Size = new(326, 42);
        chips = Add(new CurrencyCounter(Token.Chip, 176, () => BuyCoinsClicked?.Invoke()), Place.Left(88));
        cash = Add(new CurrencyCounter(Token.Cash, 130, () => BuyCashClicked?.Invoke()), Place.Right(65));
    }

    public event Action? BuyCoinsClicked, BuyCashClicked;

    public bool HasUncollectedPrize => uncollected is { CoinReward: > 0 } or { CashReward: > 0 } or { CashItems.Count: > 0 };

    /// <param name="prize">Is in the balance, but the player hasn't seen it yet.</param>
    public void SetData(User user, TreasureHuntModel.Reward prize)
    {
        uncollected = prize;
        Touchable = !HasUncollectedPrize; // the shop would show the whole balance
        Show(user, animate: false);
    }

    public void UpdateData(User user) => Show(user, animate: true);

    public void Collect(User user)
    {
        uncollected = TreasureHuntModel.Reward.Nothing;
        Touchable = true;
        UpdateData(user);
    }

    void Show(User user, bool animate)
    {
        long newChips = Math.Max(0, user.chips - uncollected.CoinReward);
        long newCash = Math.Max(0, user.Cash - uncollected.CashReward);
        chips.UpdateCurrency(shownChips, newChips, animate);
        cash.UpdateCurrency(shownCash, newCash, animate);
        shownChips = newChips;
        shownCash = newCash;
    }
}
