using Quellin.Framework;

namespace Quellin.Game;

/// <summary>The bonus that comes back after a while: when it is due, what it brings, and how it is collected. The server pays it.</summary>
public sealed class TimeBonusController(UserModel userModel, IFacebookService facebook, QuellinHttpClient http, HttpRequestManager requests,
    INotificationService notifications, IEngineTime time)
{
    /// <summary>Null if the login has brought nothing that can be used.</summary>
    TimeBonusData? Data => userModel.timeBonusData is { prizes: { } prizes, seconds_between_claims: > 0 } data
        && data.step >= 0 && data.step < prizes.Length ? data : null;

    /// <summary>Guests are to sign in with Facebook first, where that can be done.</summary>
    public bool NeedsLogin => userModel.user.isGuest && facebook.IsOffered;

    public bool IsAvailable => Data != null;

    /// <summary>0 when it can be collected.</summary>
    public float SecondsLeft
    {
        get
        {
            if (Data is not { ready_to_collect: false } data) return 0;
            if (data.receivedTime == 0) data.receivedTime = time.RealtimeSinceStartup; // the countdown begins with the first look
            return Math.Max(0, data.seconds_left - (time.RealtimeSinceStartup - data.receivedTime));
        }
    }

    /// <summary>How much of the wait is over.</summary>
    public float Progress => Data is { } data ? 1 - Math.Min(1, SecondsLeft / data.seconds_between_claims) : 0;

    public int Step => Data?.step ?? 0;

    /// <summary>Chips.</summary>
    public int NextPrize => Data is { } data ? data.prizes![data.step] : 0;

    /// <summary>The next wait begins at once. If the server doesn't pay, the same bonus is ready again.</summary>
    public void ClaimTimeBonus(Action failed)
    {
        if (Data is not { } data) return;
        int step = data.step;
        data.step = (step + 1) % data.prizes!.Length;
        data.ready_to_collect = false;
        data.seconds_left = data.seconds_between_claims;
        data.receivedTime = time.RealtimeSinceStartup;
        http.Send<ActionResponse>(requests.Post("claim_time_bonus").EnableLog(), errorCallback: (_, _) =>
        {
            data.step = step;
            data.ready_to_collect = true;
            notifications.AddNotification("An error occurred, please try again later.");
            failed();
        });
    }
}
