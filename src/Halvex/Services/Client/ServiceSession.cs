using System;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Services;

/// <summary>The session of a user at the Halvex services.</summary>
public sealed class ServiceSession
{
    public ServiceSession(string password, Hvid hvid, Snid snid, Snuid snuid)
    {
        if (!Preconditions.True(hvid != default, "The Hvid passed in cannot be a default Hvid")) return;
        Password = password;
        Hvid = hvid;
        Snid = snid;
        Snuid = snuid;
    }

    public event EventHandler? TokenSet;
    public event EventHandler? PidChanged;

    public string? Password { get; }
    public Hvid Hvid { get; }
    public Snid Snid { get; }
    public Snuid Snuid { get; }
    public Pid? PlayerId { get; private set; }

    /// <summary>The user's credentials, which must not be logged.</summary>
    public string? Token { get; private set; }

    public DateTime Expires { get; private set; }

    public bool HasToken => Token != null;
    public bool HasPlayerId => PlayerId != null;
    public bool Ready => HasToken && Expires >= TimeUtil.CurrentDateTime();

    /// <summary>The id that the services expect.</summary>
    public string UserId => PlayerId?.ToString() ?? Hvid.ToString();

    internal SessionCredentialData Credentials => new(Hvid.Value, Token, Snuid.Text);

    public void SetToken(string token, DateTime expires)
    {
        if (!Preconditions.NotNull(token, "token")) return;
        Token = token;
        Expires = expires;
        TokenSet?.Invoke(this, EventArgs.Empty);
    }

    public void SetPlayerId(Pid playerId)
    {
        if (PlayerId == playerId) return;
        PlayerId = playerId;
        PidChanged?.Invoke(this, EventArgs.Empty);
    }

    /// <summary>For users with an account of their own. Their tokens don't expire.</summary>
    public static ServiceSession Create(SessionCredentialData credentials)
    {
        var session = new ServiceSession("", new(credentials.Hvid), Snid.HalvexStudio, new(credentials.Snuid));
        session.SetToken(credentials.Token ?? "", DateTime.MaxValue);
        return session;
    }
}
