using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>Reduces the load of the server: one request at a time, and at most one per second.</summary>
public sealed class ThrottlingHttpClient(IHttpClient inner, IRoutineRunner runner) : IHttpClient
{
    const double SecondsBetween = 1;

    readonly Queue<Action<Action>> waiting = [];
    bool isSending;

    public void SetTimeout(float timeout) => inner.SetTimeout(timeout);

    public void Send(
        HttpRequest request, Action<HttpResponse>? responseCallback = null, Action<HttpError>? errorCallback = null, Action<float>? progressCallback = null)
    {
        waiting.Enqueue(whenDone => inner.Send(
            request,
            response => { whenDone(); responseCallback?.Invoke(response); },
            error => { whenDone(); errorCallback?.Invoke(error); },
            progressCallback));
        if (!isSending) runner.startRoutine(SendAll());
    }

    IEnumerator<Wait> SendAll()
    {
        isSending = true;
        while (waiting.TryDequeue(out var send))
        {
            bool isDone = false;
            send(() => isDone = true);
            yield return Wait.For(SecondsBetween);
            while (!isDone) yield return Wait.Frame;
        }
        isSending = false;
    }
}
