namespace Quellin.Game;

/// <summary>The part of a system that knows the player's account at Apple.</summary>
public interface IAppleSignIn
{
    /// <summary>One of them is called, perhaps at once.</summary>
    void SignIn(Action<AppleAccount> login, Action<string> error);
}

public sealed record AppleAccount(string IdToken, string AuthorizationCode)
{
    /// <summary>Without the tokens: records end in logs.</summary>
    public override string ToString() => nameof(AppleAccount);
}

/// <summary>Signs in with Apple where the system can do it.</summary>
public sealed class AppleSignInManager
{
    AppleAccount? account;

    /// <summary>None on a computer that knows nothing of it.</summary>
    public IAppleSignIn? Script { get; set; }

    public bool IsLoggedIn() => account is { IdToken: not "", AuthorizationCode: not "" };
    public string GetIdToken() => account?.IdToken ?? "";
    public string GetAuthorizationCode() => account?.AuthorizationCode ?? "";
    public void Reset() => account = null;

    public void SignIn(Action login, Action<string> error)
    {
        Reset();
        if (Script == null) error("There is no sign-in with Apple here.");
        else Script.SignIn(
            found =>
            {
                account = found;
                login();
            },
            error);
    }
}
