using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>A new day has brought the player what he gets once a day, while he stayed signed in.</summary>
public sealed class DayRenewedSignal : Signal;

/// <summary>Repeats the HTTP login on a new day, for players who leave the game open over night. The connection stays.</summary>
public sealed class DailyLogin
{
    readonly QuellinHttpClient http;
    readonly HttpRequestManager requests;
    readonly IKeltraAnalyticsService analytics;
    readonly LoginDataLoader loader;
    readonly UserModel userModel;
    readonly TimeProvider clock;
    readonly DayRenewedSignal renewed;
    DateOnly last;

    public DailyLogin(QuellinHttpClient http, HttpRequestManager requests, IKeltraAnalyticsService analytics, LoginDataLoader loader,
        UserModel userModel, TimeProvider clock, HttpLoginSuccessSignal loggedIn, DayRenewedSignal renewed)
    {
        this.http = http;
        this.requests = requests;
        this.analytics = analytics;
        this.loader = loader;
        this.userModel = userModel;
        this.clock = clock;
        this.renewed = renewed;
        loggedIn.Add(() => last = Today);
    }

    public bool IsDue => userModel.IsUserLoggedIn && last != Today;

    DateOnly Today => DateOnly.FromDateTime(clock.GetLocalNow().DateTime);

    /// <summary>Makes the login due on the same day, because what the player got from the last one was lost.</summary>
    public void Repeat() => last = default;

    /// <param name="ended">Called after a failure, too. Then the login stays due.</param>
    public void Start(Action ended) => analytics.StartRequestPushToken(token =>
    {
        var today = Today;
        http.Send<HttpLoginResponseModel>(requests.CreateLoginRequest(token, acceptLegal: false), answer =>
        {
            if (IsDue && answer.Login is { User: not null } login) // otherwise he has signed out or in meanwhile, or isn't admitted any more
            {
                last = today;
                loader.LoadDay(login);
                renewed.Dispatch();
            }
            ended();
        }, (_, _) => ended());
    });
}
