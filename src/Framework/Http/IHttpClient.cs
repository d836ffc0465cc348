using System.Text;

namespace Quellin.Framework;

public interface IHttpClient
{
    /// <summary>Later exactly one of the success and error callbacks is called on the main thread.</summary>
    /// <param name="progressCallback">Called with the share of the request that has been sent, then with that of the response that has arrived.</param>
    void Send(
        HttpRequest request, Action<HttpResponse>? responseCallback = null, Action<HttpError>? errorCallback = null, Action<float>? progressCallback = null);

    /// <summary>Sets the timeout of further requests in milliseconds.</summary>
    void SetTimeout(float timeout);
}

public sealed record HttpResponse(string Url, string RequestId, byte[] Bytes, IReadOnlyDictionary<string, string> Headers)
{
    public string Text => field ??= Encoding.UTF8.GetString(Bytes);
}

/// <param name="Code">The status code; 0 if there was no response.</param>
public sealed record HttpError(string RequestId, string Text, int Code = 0)
{
    public bool IsBadRequest => Code == 400 || Code == 0 && Text.Contains("bad request", StringComparison.OrdinalIgnoreCase);
}
