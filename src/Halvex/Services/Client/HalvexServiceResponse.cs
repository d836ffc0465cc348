using System;
using Quellin.Halvex.Core;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Services;

/// <summary>The envelope in which the maker's services answer.</summary>
public sealed class HalvexServiceResponse<TSuccess, TError>
{
    /// <summary>0 if the answer doesn't say.</summary>
    public int HttpCode { get; private set; }

    /// <inheritdoc cref="HttpCode"/>
    public int StatusCode { get; private set; }

    /// <summary>Nothing if neither data nor an error came.</summary>
    public Either<TSuccess, TError>? Result { get; private set; }

    /// <summary>Nothing for JSON's null.</summary>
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
