using System.Globalization;
using Quellin.Engine;

namespace Quellin.Game;

public enum AttributionEnvironment { Sandbox, Production }

/// <param name="Revenue">Null for an event without revenue.</param>
public sealed record AttributionEvent(string Token, AttributionRevenue? Revenue = null);

public sealed record AttributionRevenue(decimal Amount, string Currency, string TransactionId);

/// <summary>Stands for the SDK of a service that knows which advertisement a player came from.</summary>
public interface IAttributionLayer
{
    /// <summary>False before the start, and for good after <see cref="ForgetDevice"/>.</summary>
    bool IsEnabled { get; }

    /// <summary>The id of this installation. Empty while the layer isn't enabled.</summary>
    string Id { get; }

    /// <param name="log">Receives log messages.</param>
    void Start(string appToken, AttributionEnvironment environment, Action<string> log);

    void ForgetDevice();

    /// <summary>Added to all events.</summary>
    void SetSessionParameter(string name, string value);

    void Track(AttributionEvent happened);
}

/// <summary>Sends nothing, because there is no such service for this game. Keeps the last events in memory, for developers.</summary>
public sealed class LocalAttribution(Preferences preferences) : IAttributionLayer
{
    const string IdKey = "attribution-id", ForgottenKey = "attribution-forgotten";

    readonly RecentItems<AttributionEvent> events = new(100);
    readonly Dictionary<string, string> parameters = [];
    Action<string>? log;

    public bool IsEnabled => log != null && !preferences.Has(ForgottenKey);
    public string Id => IsEnabled ? preferences.Get(IdKey, "") : "";
    public IReadOnlyList<AttributionEvent> Events => events.ToList();
    public IReadOnlyDictionary<string, string> SessionParameters => parameters;

    public void Start(string appToken, AttributionEnvironment environment, Action<string> log)
    {
        this.log = log;
        if (IsEnabled && !preferences.Has(IdKey)) preferences.Set(IdKey, $"{Guid.NewGuid():N}");
        log($"Attribution is {(IsEnabled ? "on" : "off")} ({environment}).");
    }

    public void ForgetDevice()
    {
        preferences.Set(ForgottenKey, 1);
        preferences.Delete(IdKey);
        parameters.Clear();
        log?.Invoke("Attribution has forgotten this device.");
    }

    public void SetSessionParameter(string name, string value)
    {
        if (!preferences.Has(ForgottenKey)) parameters[name] = value;
    }

    public void Track(AttributionEvent happened)
    {
        if (!IsEnabled) return;
        events.Add(happened);
        string revenue = happened.Revenue is { } money
            ? string.Create(CultureInfo.InvariantCulture, $", {money.Amount} {money.Currency}")
            : "";
        log!($"Attribution event {happened.Token}{revenue}");
    }
}
