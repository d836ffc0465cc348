using System;
using System.Collections.Generic;
using Quellin.Halvex.Core;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Services;

/// <summary>Wraps another client and replaces its settings.</summary>
public sealed class ServiceClientDecorator(ServiceClientBase decoratedInstance, ServicesSettings? settings = null) : ServiceClientBase
{
    public override event EventHandler? SessionIsSet
    {
        add => decoratedInstance.SessionIsSet += value;
        remove => decoratedInstance.SessionIsSet -= value;
    }

    public override event EventHandler? Ready
    {
        add => decoratedInstance.Ready += value;
        remove => decoratedInstance.Ready -= value;
    }

    public override ServicesSettings? Settings => settings ?? decoratedInstance.Settings;
    public override ServiceSession? Session => decoratedInstance.Session;
    public override bool HasUserAuth => decoratedInstance.HasUserAuth;
    public override bool HasInternalAuth => decoratedInstance.HasInternalAuth;

    public override Task<bool>? WaitForReady() => decoratedInstance.WaitForReady();
    public override void SetSession(ServiceSession session) => decoratedInstance.SetSession(session);
    public override void SetInternalAuth(string? appSecret = null) => decoratedInstance.SetInternalAuth(appSecret);
    public override void SetAdditionnalHeaders(Dictionary<string, string> headers) => decoratedInstance.SetAdditionnalHeaders(headers);
    public override void Dispose() => decoratedInstance.Dispose();

    internal override Task<ServiceClientResult<string>> DoRequest(
        string? uri, WebMethod method, string? json, ServiceSession? overrideSession, ServicesSettings? settings) =>
        decoratedInstance.DoRequest(uri, method, json, overrideSession, settings);

    internal override Task<ServiceClientResult<string>> DoSimpleRequest(
        string? uri, WebMethod method, string? json, Dictionary<string, string> headers, ServicesSettings? settings) =>
        decoratedInstance.DoSimpleRequest(uri, method, json, headers, settings);
}
