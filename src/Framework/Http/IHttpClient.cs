using System.Text;

namespace Quellin.Framework;

public interface IHttpClient
{
    /// <summary>Exactly one of success and error is called, later, on the main thread.</summary>
    /// <param name="progressCallback">Hears which share of the reply has come, from 0 to 1.</param>
    void Send(HttpRequest request, Action<HttpResponse>? responseCallback = null, Action<HttpError>? errorCallback = null, Action<float>? progressCallback = null);

    /// <summary>Milliseconds that a request may take from now on.</summary>
    void SetTimeout(float timeout);
}

public sealed record HttpResponse(string Url, string RequestId, byte[] Bytes, IReadOnlyDictionary<string, string> Headers)
{
    public string Text => field ??= Encoding.UTF8.GetString(Bytes);
}

/// <param name="Code">The status of the reply; 0 if there was none.</param>
public sealed record HttpError(string RequestId, string Text, int Code = 0)
{
    public bool IsBadRequest => Code == 400 || Code == 0 && Text.Contains("bad request", StringComparison.OrdinalIgnoreCase);
}
