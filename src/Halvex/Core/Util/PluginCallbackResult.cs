using System.Collections.Generic;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Core;

/// <summary>What a plug-in answered: texts, or what JSON can hold.</summary>
public class PluginCallbackResult
{
    public PluginCallbackResult(string callbackId, object? data, object? error)
    {
        if (Preconditions.NotNullOrEmpty(callbackId)) (CallbackId, Data, Error) = (callbackId, data, error);
    }

    public string? CallbackId { get; set; }
    public object? Data { get; }
    public object? Error { get; }
    public bool HasError => Error != null;

    public string? DataAsString => Data as string;
    public IDictionary<string, object?>? DataAsDictionary => Data as IDictionary<string, object?>;
    public IList<object?>? DataAsList => Data as IList<object?>;
    public string? ErrorAsString => Error as string;
    public IDictionary<string, object?>? ErrorAsDictionary => Error as IDictionary<string, object?>;
    public IList<object?>? ErrorAsList => Error as IList<object?>;

    public string? AsJsonString => Preconditions.NotNull(Data)
        ? Json.Serialize(new Dictionary<string, object?> { ["callbackId"] = CallbackId, ["data"] = Data, ["error"] = Error })
        : null;

    public override string? ToString() => AsJsonString;
}

/// <summary>An answer of which only texts count.</summary>
public sealed class PluginCallbackData(string callbackId, string? data, string? error) : PluginCallbackResult(callbackId, data, error);
