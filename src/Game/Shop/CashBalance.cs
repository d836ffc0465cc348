namespace Quellin.Game;

/// <summary>What a purchase has left of the player's cash. The wallets count down to it.</summary>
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
