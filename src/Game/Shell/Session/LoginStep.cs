using Quellin.Framework;

namespace Quellin.Game;

/// <summary>
/// A step of signing in that waits. If it fails nothing follows, and <see cref="LoginFailedSignal"/> says why. It ends without a word
/// when the player signs out, or signs in anew.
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

/// <summary>What the steps of a login have at hand. One of them waits at a time: the next one ends whatever another login still waits for.</summary>
public sealed class LoginTools
{
    LoginStep? waiting;

    public LoginTools(WaitingTools tools, LoginFailedSignal loginFailed, UserLogoutSignal logout)
    {
        (Waiting, LoginFailed) = (tools, loginFailed);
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
