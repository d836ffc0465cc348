namespace Quellin.Game;

/// <summary>The system's service for signing in with Apple.</summary>
public interface IAppleSignIn
{
    /// <summary>Calls one of the two actions, perhaps immediately.</summary>
    void SignIn(Action<AppleAccount> login, Action<string> error);
}

public sealed record AppleAccount(string IdToken, string AuthorizationCode)
{
    /// <summary>Leaves out the tokens, because records are written to logs.</summary>
    public override string ToString() => nameof(AppleAccount);
}

/// <summary>Signs in with Apple if the system supports it.</summary>
public sealed class AppleSignInManager
{
    AppleAccount? account;

    /// <summary>Null if the system doesn't support it.</summary>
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
