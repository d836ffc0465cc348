using Quellin.Framework;

namespace Quellin.Game;

/// <summary>
/// An asynchronous step of the login. If it fails, the login ends and <see cref="LoginFailedSignal"/> gives the reason. It is cancelled
/// silently when the player signs out or starts another login.
/// </summary>
public abstract class LoginStep(LoginSettings settings, LoginTools tools) : AttributedCommand(tools.Waiting)
{
    protected const float Timeout = 30;

    protected LoginSettings Settings => settings;

    protected void Begin(float timeout = Timeout)
    {
        tools.Waits(this);
        Retain();
        StartTimer(timeout);
    }

    protected void FailWith(string text)
    {
        if (!IsRetained) return;
        Logger.W($"{GetType().Name}: {text}");
        Cancel();
        tools.LoginFailed.Dispatch(settings, text);
    }

    internal void Abandon() => Cancel();
}

/// <summary>
/// The services that the steps of a login share. Only one step can wait at a time: a new one cancels that of an earlier login.
/// </summary>
public sealed class LoginTools
{
    LoginStep? waiting;

    public LoginTools(WaitingTools tools, LoginFailedSignal loginFailed, UserLogoutSignal logout)
    {
        Waiting = tools;
        LoginFailed = loginFailed;
        logout.Add(_ => waiting?.Abandon());
    }

    internal WaitingTools Waiting { get; }
    internal LoginFailedSignal LoginFailed { get; }

    internal void Waits(LoginStep step)
    {
        waiting?.Abandon();
        waiting = step;
    }
}
