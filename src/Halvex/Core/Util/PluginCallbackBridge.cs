using System;
using System.Collections.Generic;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Core;

/// <summary>Passes the responses of plug-ins, which contain only an id, to the right callbacks.</summary>
public sealed class PluginCallbackBridge
{
    const int MaxCallbacks = 1024;

    readonly Dictionary<string, PluginCallback> callbacks = [];
    int callbackIndex;

    public static PluginCallbackBridge Instance { get; } = new();

    /// <param name="keepRegisteredOnCallback">Keeps the callback for further responses.</param>
    /// <returns>The id for the plug-in, even if there is no room for another callback.</returns>
    public string? RegisterPluginCallback(Action<PluginCallbackResult> callback, bool keepRegisteredOnCallback = false)
    {
        if (!Preconditions.NotNull(callback)) return null;
        lock (callbacks)
        {
            var id = StringUtil.ToStringInvariant(++callbackIndex);
            if (callbacks.Count < MaxCallbacks && callbacks.TryAdd(id, new(callback, keepRegisteredOnCallback)))
                Log<PluginCallbackBridge>.Trace("Plugin callback with id: {0} registered", id);
            else
                Log<PluginCallbackBridge>.Error(
                    "Plugin callback with id: {0} was not registered because maximum number of registered callbacks was reached.", id);
            return id;
        }
    }

    /// <inheritdoc cref="RegisterPluginCallback"/>
    public string? RegisterCallback(Action<PluginCallbackData> callback, bool keepRegisteredOnCallback = false) => Preconditions.NotNull(callback)
        ? RegisterPluginCallback(result => callback(new(result.CallbackId!, result.Data, result.Error)), keepRegisteredOnCallback)
        : null;

    public bool UnregisterCallback(string callbackId)
    {
        if (!Preconditions.NotNull(callbackId)) return false;
        bool removed;
        lock (callbacks) removed = callbacks.Remove(callbackId);
        if (removed) Log<PluginCallbackBridge>.Trace("Plugin callback with id: {0} unregistered", callbackId);
        else Log<PluginCallbackBridge>.Warn("The callback identified by {0} was not found. Did not remove anything.", callbackId);
        return removed;
    }

    /// <summary>Called by plug-ins.</summary>
    /// <param name="rawResponse">JSON with callbackId, data and error.</param>
    public void InvokeCallback(string rawResponse)
    {
        if (Json.DeserializeObject(rawResponse) is not { } response) Log<PluginCallbackBridge>.Error("Could not deserialize to JSON.");
        else if (response.GetString("callbackId") is not { } id) Log<PluginCallbackBridge>.Error("CallbackId was null.");
        else Answer(id, response.GetObject("data"), response.GetObject("error"));
    }

    void Answer(string id, object? data, object? error)
    {
        PluginCallback? found;
        lock (callbacks)
            if (callbacks.TryGetValue(id, out found) && !found.KeepRegisteredOnCallback)
                callbacks.Remove(id);
        if (found is null)
        {
            Log<PluginCallbackBridge>.Warn(
                "Callback with ID {0} cannot be found. This may have been unregistered purposely, but notifying just in case not. "
                + "Called with data: {1}, error: {2}", id, data, error);
            return;
        }
        found.Callback(new(id, data, error));
        Log<PluginCallbackBridge>.Trace("Plugin callback with id: {0} invoked", id);
    }

    sealed record PluginCallback(Action<PluginCallbackResult> Callback, bool KeepRegisteredOnCallback);
}
