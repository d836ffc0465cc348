namespace Quellin.Game;

/// <summary>Sets the player's cash after a purchase. The wallets count down to it.</summary>
public sealed class CashBalance(UserModel userModel, RefreshUserInfoSignal refreshed)
{
    public void Update(long cash)
    {
        var user = userModel.user;
        long before = user.Cash;
        user.Cash = cash;
        refreshed.Dispatch(user.chips, before);
    }
}
