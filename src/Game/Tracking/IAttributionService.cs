namespace Quellin.Game;

/// <summary>Counts the few events that tell how players came to the game and stay.</summary>
public interface IAttributionService
{
    /// <summary>Counts for the whole run; what a later sign-in says waits for the next start of the game.</summary>
    /// <param name="stopTracking">The player doesn't want it.</param>
    void Start(string token, AttributionEnvironment environment, bool stopTracking);

    /// <summary>Whoever signs in is told to the layer, which keeps it until it has been started.</summary>
    void SetUser(long hvid);

    /// <param name="key">One of <see cref="AttributionConstants"/>.</param>
    /// <param name="amount">A price such as "4.99". Without a readable one above 0 the event has no revenue.</param>
    /// <param name="onlyFirstTime">Skips the event if this computer has sent it before.</param>
    void TrackEvent(string key, string? amount = null, string? currency = null, string? transactionId = null, bool onlyFirstTime = false);
}
