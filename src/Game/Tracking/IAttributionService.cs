namespace Quellin.Game;

/// <summary>
/// Reports the first login, the first game, purchases and the like, so that the success of advertisements can be measured.
/// </summary>
public interface IAttributionService
{
    /// <summary>Only the first call starts the service. Any call can stop the tracking, at once and for good.</summary>
    /// <param name="stopTracking">The player has opted out.</param>
    void Start(string token, AttributionEnvironment environment, bool stopTracking);

    /// <summary>Sets the user for all events. Can be called before the start.</summary>
    void SetUser(long hvid);

    /// <param name="key">One of <see cref="AttributionConstants"/>.</param>
    /// <param name="amount">A price such as "4.99". Without a readable one above 0 the event has no revenue.</param>
    /// <param name="onlyFirstTime">Skips the event if this computer has sent it before.</param>
    void TrackEvent(string key, string? amount = null, string? currency = null, string? transactionId = null, bool onlyFirstTime = false);
}
