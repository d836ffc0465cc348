using System;
using Quellin.Halvex.Core;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Services;

/// <summary>The standard response format of the Halvex services.</summary>
public sealed class HalvexServiceResponse<TSuccess, TError>
{
    /// <summary>0 if the response doesn't contain it.</summary>
    public int HttpCode { get; private set; }

    /// <inheritdoc cref="HttpCode"/>
    public int StatusCode { get; private set; }

    /// <summary>Null if the response contains neither data nor an error.</summary>
    public Either<TSuccess, TError>? Result { get; private set; }

    /// <returns>Null if the response is JSON's null.</returns>
    public static HalvexServiceResponse<TSuccess, TError>? Parse(
        JsonReader reader, Func<JsonReader, TSuccess> parseData, Func<JsonReader, TError> parseErrorData)
    {
        if (!reader.ReadObjectStart()) return null;
        var response = new HalvexServiceResponse<TSuccess, TError>();
        while (reader.ReadKey() is { } key) response.Read($"{key}", reader, parseData, parseErrorData);
        if (typeof(TSuccess) == typeof(Unit)) response.Result ??= new(default(TSuccess)!);
        return response;
    }

    void Read(string key, JsonReader reader, Func<JsonReader, TSuccess> parseData, Func<JsonReader, TError> parseErrorData)
    {
        switch (key)
        {
            case "success": reader.ReadObject(); break;
            case "http_code": HttpCode = reader.ReadObject() is double http ? (int)http : 0; break;
            case "status_code": StatusCode = reader.ReadObject() is double status ? (int)status : 0; break;
            case "data": Result = parseData(reader) is { } data ? new(data) : Result; break;
            case "error_data": Result = parseErrorData(reader) is { } error ? new(error) : Result; break;
            default: Log<ServiceUtilsLog>.Info("Unknown key '{0}' in parsing HalvexServiceResponse with value '{1}'", key, reader.ReadObject()); break;
        }
    }
}
