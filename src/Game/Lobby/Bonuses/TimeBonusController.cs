using Quellin.Framework;

namespace Quellin.Game;

/// <summary>The bonus that returns after some time: when it is due, its amount, and how it is collected. The server pays it.</summary>
public sealed class TimeBonusController(UserModel userModel, IFacebookService facebook, QuellinHttpClient http, HttpRequestManager requests,
    INotificationService notifications, IEngineTime time)
{
    /// <summary>Null if the login response contained no valid data.</summary>
    TimeBonusData? Data => userModel.timeBonusData is { prizes: { } prizes, seconds_between_claims: > 0 } data
        && data.step >= 0 && data.step < prizes.Length ? data : null;

    /// <summary>True for guests, who have to sign in with Facebook first if that is possible.</summary>
    public bool NeedsLogin => userModel.user.isGuest && facebook.IsOffered;

    public bool IsAvailable => Data != null;

    /// <summary>0 when the bonus can be collected.</summary>
    public float SecondsLeft => Data is { ready_to_collect: false } data
        ? Math.Max(0, data.seconds_left - (time.RealtimeSinceStartup - data.receivedTime))
        : 0;

    /// <summary>The part of the waiting time that is over, from 0 to 1.</summary>
    public float Progress => Data is { } data ? 1 - Math.Min(1, SecondsLeft / data.seconds_between_claims) : 0;

    public int Step => Data?.step ?? 0;

    /// <summary>The next prize in chips.</summary>
    public int NextPrize => Data is { } data ? data.prizes![data.step] : 0;

    /// <summary>
    /// Collects the bonus. The next countdown starts at once; if the server doesn't pay, the same bonus can be collected again.
    /// </summary>
    public void ClaimTimeBonus(Action failed)
    {
        if (Data is not { } data) return;
        int step = data.step;
        data.step = (step + 1) % data.prizes!.Length;
        data.ready_to_collect = false;
        data.seconds_left = data.seconds_between_claims;
        data.receivedTime = time.RealtimeSinceStartup;
        http.Send<ActionResponse>(requests.ClaimTimeBonusRequest(), errorCallback: (_, type) =>
        {
            // A server that refuses the bonus has paid it before, and only its answer was lost.
            bool isPaid = type == QuellinHttpErrorType.IS_SUCCESS;
            if (!isPaid)
            {
                data.step = step;
                data.ready_to_collect = true;
            }
            notifications.Apologise();
            failed();
        });
    }
}
