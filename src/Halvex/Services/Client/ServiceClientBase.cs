using System;
using System.Collections.Generic;
using Quellin.Halvex.Core;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Services;

/// <summary>Sends requests to the Halvex services. Methods never throw: errors are part of the result.</summary>
public abstract class ServiceClientBase : IDisposable
{
    public abstract event EventHandler? SessionIsSet;

    /// <summary>Raised when a user is signed in.</summary>
    public abstract event EventHandler? Ready;

    public abstract ServicesSettings? Settings { get; }
    public abstract ServiceSession? Session { get; }
    public abstract bool HasUserAuth { get; }

    /// <summary>Whether the program itself is authorised, instead of a user. This can't be undone.</summary>
    public abstract bool HasInternalAuth { get; }

    public Task<ServiceClientResult<string>> RequestString(
        string uri, WebMethod method, string? request = null, ServiceSession? overrideSession = null,
        ServicesSettings? overrideSettings = null) =>
        DoRequest(uri, method, request, overrideSession, overrideSettings ?? Settings);

    public Task<ServiceClientResult<string>> RequestString(
        string uri, WebMethod method, Dictionary<string, object?>? requestParams, ServiceSession? overrideSession = null,
        ServicesSettings? overrideSettings = null) =>
        Serialize(requestParams, json => RequestString(uri, method, json, overrideSession, overrideSettings));

    public Task<ServiceClientResult<Dictionary<string, object?>>> RequestJson(
        string uri, WebMethod method, Dictionary<string, object?>? requestParams = null, ServiceSession? overrideSession = null,
        ServicesSettings? overrideSettings = null) =>
        Decode(RequestString(uri, method, requestParams, overrideSession, overrideSettings));

    public Task<ServiceClientResult<Dictionary<string, object?>>> RequestJsonWithString(
        string uri, WebMethod method, string request, ServicesSettings? overrideSettings = null) =>
        Decode(RequestString(uri, method, request, null, overrideSettings));

    /// <summary>Sends only these headers, and therefore nothing about the user.</summary>
    public Task<ServiceClientResult<string>> SimpleRequestString(
        string uri, WebMethod method, Dictionary<string, object?>? requestParams, Dictionary<string, string> headers,
        ServicesSettings? overrideSettings = null) =>
        Serialize(requestParams, json => DoSimpleRequest(uri, method, json, headers, overrideSettings ?? Settings));

    /// <inheritdoc cref="SimpleRequestString"/>
    public Task<ServiceClientResult<Dictionary<string, object?>>> SimpleRequestJson(
        string uri, WebMethod method, Dictionary<string, object?>? requestParams, Dictionary<string, string> headers,
        ServicesSettings? overrideSettings = null) =>
        Decode(SimpleRequestString(uri, method, requestParams, headers, overrideSettings));

    /// <summary>Completes when a user is signed in.</summary>
    public abstract Task<bool>? WaitForReady();

    public abstract void SetSession(ServiceSession session);
    public abstract void SetInternalAuth(string? appSecret = null);

    /// <summary>Sets headers for the next request only.</summary>
    public abstract void SetAdditionnalHeaders(Dictionary<string, string> headers);

    public abstract void Dispose();

    internal abstract Task<ServiceClientResult<string>> DoRequest(
        string? uri, WebMethod method, string? json, ServiceSession? overrideSession, ServicesSettings? settings);

    internal abstract Task<ServiceClientResult<string>> DoSimpleRequest(
        string? uri, WebMethod method, string? json, Dictionary<string, string> headers, ServicesSettings? settings);

    /// <summary>Values can be sequences whose elements are created only now, so this may fail.</summary>
    Task<ServiceClientResult<string>> Serialize(Dictionary<string, object?>? requestParams, Func<string?, Task<ServiceClientResult<string>>> send)
    {
        string? json;
        try { json = requestParams is null ? null : Json.Serialize(requestParams); }
        catch (Exception e)
        {
            Log<ServiceClientBase>.Error(e, "A request could not be serialized.");
            SetAdditionnalHeaders([]);
            return Task.FromResult(new ServiceClientResult<string>(TransportError.CouldNotSerializeRequest, null, null));
        }
        return send(json);
    }

    static Task<ServiceClientResult<Dictionary<string, object?>>> Decode(Task<ServiceClientResult<string>> call) =>
        call.CallbackOrForwardErrors(ended => Decode(ended.Result));

    static ServiceClientResult<Dictionary<string, object?>> Decode(ServiceClientResult<string> text)
    {
        if (!text.IsSuccessful) return new(text.ErrorInfo!, text.Request, text.Response, text.IsRetryable);
        return Json.DeserializeObject(text.ResponseValue) is { } value
            ? new(value, text.Request!, text.Response)
            : new(TransportError.CouldNotDeserializeResponse, text.Request, text.Response);
    }
}
