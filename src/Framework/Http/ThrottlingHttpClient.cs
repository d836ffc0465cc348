using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>Reduces the load of the server: one request at a time, and at most one per second.</summary>
public sealed class ThrottlingHttpClient(IHttpClient inner, IRoutineRunner runner, IKeltraLogger logger) : IHttpClient, IDisposable
{
    static readonly TimeSpan LastTimeout = TimeSpan.FromSeconds(1); // when the game is closed

    readonly Queue<Action> waiting = [], urgent = [];
    float throttleAmount = 1000;
    HttpRequest? onGoing;
    bool isSending;

    public bool IsThereAnOnGoingRequest => onGoing != null;

    /// <summary>Sets the shortest time between the starts of two requests, in milliseconds.</summary>
    public void SetThrottleAmount(float amount) => throttleAmount = amount;

    public void SetTimeout(float timeout) => inner.SetTimeout(timeout);

    public void Send(
        HttpRequest request, Action<HttpResponse>? responseCallback = null, Action<HttpError>? errorCallback = null, Action<float>? progressCallback = null)
    {
        logger.D($"Enqueued request {request.RequestId}");
        (request.IsUrgent ? urgent : waiting).Enqueue(() =>
        {
            onGoing = request;
            inner.Send(
                request,
                response => { if (Ends(request)) responseCallback?.Invoke(response); },
                error => { if (Ends(request)) errorCallback?.Invoke(error); },
                progressCallback);
        });
        if (!isSending) runner.startRoutine(SendAll());
    }

    /// <summary>Stops waiting for the current request. None of its callbacks will be called.</summary>
    public void ResetOnGoingRequest() => onGoing = null;

    /// <summary>
    /// Sends at once what is still waiting, because the player did it before he closed the game. If the server doesn't respond, the rest is lost.
    /// </summary>
    public void Dispose()
    {
        while (AwaitEnd(onGoing) && TakeNext() is { } send) send();
    }

    /// <returns>False if the request takes too long.</returns>
    static bool AwaitEnd(HttpRequest? request) =>
        request == null || Task.WhenAny(request.Sending, Task.Delay(LastTimeout)).GetAwaiter().GetResult() == request.Sending;

    Action? TakeNext() => urgent.TryDequeue(out var send) || waiting.TryDequeue(out send) ? send : null;

    bool Ends(HttpRequest request)
    {
        if (onGoing != request) return false;
        onGoing = null;
        return true;
    }

    IEnumerator<Wait> SendAll()
    {
        isSending = true;
        while (TakeNext() is { } send)
        {
            send();
            yield return Wait.For(throttleAmount / 1000);
            while (onGoing != null) yield return Wait.Frame;
        }
        isSending = false;
    }
}
