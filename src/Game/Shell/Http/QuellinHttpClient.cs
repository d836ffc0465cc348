using System.Text.Json;
using System.Text.Json.Serialization;
using Microsoft.Extensions.DependencyInjection;
using Quellin.Framework;

namespace Quellin.Game;

public enum QuellinHttpErrorType
{
    /// <summary>There was no response.</summary>
    SERVER,

    /// <summary>The response couldn't be parsed.</summary>
    PARSE,

    /// <summary>The response reports a failure.</summary>
    IS_SUCCESS
}

/// <summary>A response of the game's HTTP API, by the names of its members.</summary>
public interface IHttpApiResponse
{
    bool IsSuccess();
}

/// <summary>Sends requests to the game's HTTP API and parses the responses. An error contains the text of the response.</summary>
public sealed class QuellinHttpClient([FromKeyedServices("Throttling")] IHttpClient http, IKeltraLogger logger)
{
    /// <summary>For everything that comes from a server: some numbers come as text.</summary>
    internal static readonly JsonSerializerOptions Options = new() { NumberHandling = JsonNumberHandling.AllowReadingFromString };

    static QuellinHttpClient() => Options.MakeReadOnly(populateMissingResolver: true);

    public void Send<T>(HttpRequest request, Action<T>? successCallback = null, Action<HttpError, QuellinHttpErrorType>? errorCallback = null,
        Action<float>? progressCallback = null) where T : class, IHttpApiResponse
    {
        // The first response of a type needs a lot of preparation. Without this, the game would halt for 100 ms at the login.
        _ = Task.Run(() => Options.GetTypeInfo(typeof(T)));
        http.Send(request, Read, error => errorCallback?.Invoke(error, QuellinHttpErrorType.SERVER), progressCallback);

        void Read(HttpResponse response)
        {
            if (FindFault(response, out T? answer) is { } fault) errorCallback?.Invoke(new(response.RequestId, response.Text), fault);
            else successCallback?.Invoke(answer!);
        }
    }

    QuellinHttpErrorType? FindFault<T>(HttpResponse response, out T? answer) where T : class, IHttpApiResponse
    {
        answer = null;
        try
        {
            answer = JsonSerializer.Deserialize<T>(response.Text, Options) ?? throw new JsonException("There is nothing in it.");
            if (answer.IsSuccess()) return null;
            logger.E("JSON is parsed to the object correctly but it failed on the object's given IsSuccess implementation. "
                + $"RequestID: {response.RequestId}");
            return QuellinHttpErrorType.IS_SUCCESS;
        }
        catch (Exception fault)
        {
            logger.E($"RequestID:{response.RequestId} ::", fault);
            return QuellinHttpErrorType.PARSE;
        }
    }
}
