using System.Collections.Generic;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Core;

/// <summary>The response of a plug-in: strings or other JSON values.</summary>
public class PluginCallbackResult
{
    readonly object? data, error;

    public PluginCallbackResult(string callbackId, object? data, object? error)
    {
        if (!Preconditions.NotNullOrEmpty(callbackId)) return;
        CallbackId = callbackId;
        this.data = data;
        this.error = error;
    }

    public string? CallbackId { get; set; }
    public bool HasError => error != null;

    /// <summary>Null if it isn't a string.</summary>
    public string? Data => data as string;

    /// <inheritdoc cref="Data"/>
    public string? Error => error as string;

    public string? DataAsString => Data;
    public IDictionary<string, object?>? DataAsDictionary => data as IDictionary<string, object?>;
    public IList<object?>? DataAsList => data as IList<object?>;
    public string? ErrorAsString => Error;
    public IDictionary<string, object?>? ErrorAsDictionary => error as IDictionary<string, object?>;
    public IList<object?>? ErrorAsList => error as IList<object?>;

    public string? AsJsonString => Preconditions.NotNull(data)
        ? Json.Serialize(new Dictionary<string, object?> { ["callbackId"] = CallbackId, ["data"] = Data, ["error"] = Error })
        : null;

    public override string? ToString() => AsJsonString;
}

/// <summary>A response of which only strings are used.</summary>
public sealed class PluginCallbackData(string callbackId, string? data, string? error) : PluginCallbackResult(callbackId, data, error);
