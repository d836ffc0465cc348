namespace Quellin.Game;

/// <summary>The time for which the player owns an item.</summary>
public sealed class OwnedTime(TimeProvider clock)
{
    public DateTimeOffset End { get; private set; }

    public bool IsRunning => Seconds > 0;

    /// <summary>Whole seconds that are left. Setting it to 0 or less ends the time.</summary>
    public int Seconds
    {
        get => (int)Math.Clamp((End - clock.GetUtcNow()).TotalSeconds, 0, int.MaxValue);
        set => End = value > 0 ? clock.GetUtcNow().AddSeconds(value) : default;
    }
}
