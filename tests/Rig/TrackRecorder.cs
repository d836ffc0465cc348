/*
 * Puts a proxy in front of each of two tracking services, so that calls are noted while the real
 * service still does its work. Bind registers the recorder and replaces both interfaces; when one
 * is first requested, PutBetween creates its Listener and connects it. From then on, each call
 * goes through Invoke, which lets Add turn it into a Report and then calls the real service. Both
 * proxies share one recorder, so their reports form a single list.
 */
using System.Reflection;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.DependencyInjection.Extensions;
using Quellin.Game;
using Quellin.Halvex.Services;
using Quellin.Wiring;

namespace Quellin.Rig;

/// <summary>Records all reports of the game in order, and passes them on to the real services.</summary>
public sealed class TrackRecorder
{
    public List<Report> Reports { get; } = [];

    /// <summary>
    /// Must run after the interfaces are registered, because a later registration would win over
    /// the proxy.
    /// </summary>
    public static void Bind(BindingTable bindings)
    {
        bindings.AddSingleton<TrackRecorder>();
        PutBetween<IHTrackManager, HTrackManager>(bindings);
        PutBetween<IAttributionService, AttributionService>(bindings);
    }

    static void PutBetween<TService, TImplementation>(BindingTable bindings) where TService : class where TImplementation : class, TService
    {
        // Registered under its own type, because asking for the interface inside the factory would
        // lead back to the proxy.
        bindings.AddSingleton<TImplementation>();
        bindings.Replace(ServiceDescriptor.Singleton(services =>
        {
            var service = DispatchProxy.Create<TService, Listener>();
            ((Listener)(object)service).Open(services.GetRequiredService<TrackRecorder>(), services.GetRequiredService<TImplementation>());
            return service;
        }));
    }

    /// <summary>
    /// TrackEvent's first three arguments form the taxonomy and the fourth is the text. Other calls
    /// give their first taxonomy, whole number and string, wherever these stand.
    /// </summary>
    void Add(string operation, object?[] arguments) => Reports.Add(operation switch
    {
        nameof(IHTrackManager.LogAdsReward) when arguments is [AdsPayload ad] =>
            new(operation, new("rewarded", ad.Phylum, ad.Placement), Text: ad.UniqueIdentifier),
        nameof(IAttributionService.TrackEvent) =>
            new(operation, new((string?)arguments[0], (string?)arguments[1], (string?)arguments[2]), Text: (string?)arguments[3]),
        _ => new(operation, arguments.OfType<Taxonomy>().FirstOrDefault(), FindNumber(arguments), arguments.OfType<string>().FirstOrDefault())
    });

    /// <summary>
    /// Null, not 0, if there is no int or long; other number types are passed over.
    /// </summary>
    static long? FindNumber(object?[] arguments) =>
        arguments.FirstOrDefault(argument => argument is int or long) is { } number ? Convert.ToInt64(number) : null;

    /// <param name="Operation">The name of the called method, such as "LogPurchase" or "TrackEvent".</param>
    /// <param name="Value">An amount or a price.</param>
    /// <param name="Text">An id, a level or another value.</param>
    public sealed record Report(string Operation, Taxonomy? Taxonomy = null, long? Value = null, string? Text = null);

    /// <summary>A proxy in front of a service.</summary>
    public class Listener : DispatchProxy
    {
        TrackRecorder recorder = null!;
        object service = null!;

        /// <summary>
        /// DispatchProxy creates the object without arguments, so this must run before the first
        /// call arrives.
        /// </summary>
        internal void Open(TrackRecorder recorder, object service)
        {
            this.recorder = recorder;
            this.service = service;
        }

        protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
        {
            // Noted before the call, so a report exists even if the service throws.
            recorder.Add(targetMethod!.Name, args ?? []);
            return targetMethod.Invoke(service, args);
        }
    }
}
