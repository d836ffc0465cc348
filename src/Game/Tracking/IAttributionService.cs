namespace Quellin.Game;

/// <summary>Counts the few events that tell how players came to the game and stay.</summary>
public interface IAttributionService
{
    /// <param name="key">One of <see cref="AttributionConstants"/>.</param>
    /// <param name="amount">A price such as "4.99". Without a readable one above 0 the event has no revenue.</param>
    /// <param name="onlyFirstTime">Skips the event if this computer has sent it before.</param>
    void TrackEvent(string key, string? amount = null, string? currency = null, string? transactionId = null, bool onlyFirstTime = false);
}
