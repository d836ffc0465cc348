using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The range of bets for a player's private table.</summary>
public readonly record struct BetRange(long Min, long Max)
{
    public static BetRange Of(Room room, long chips)
    {
        long least = chips switch
        {
            < 10_000 => 2_500,
            < 100_000 => 5_000,
            _ => 10_000
        };
        long min = Math.Min(Math.Max(room.betAmount, least), room.maxBetAmount);
        return new(min, Math.Min(room.maxBetAmount, chips));
    }

    /// <summary>True if the player can't pay the lowest bet.</summary>
    public bool IsEmpty => Max < Min;

    /// <param name="share">The slider's position, from 0 to 1.</param>
    public long At(float share) => Near(Min + (long)Math.Round((Max - Min) * (double)share));

    /// <summary>The nearest round amount within the range.</summary>
    public long Near(long amount)
    {
        long allowed = Clamp(amount);
        long step = allowed switch
        {
            < 10_000 => 100,
            < 100_000 => 1_000,
            < 1_000_000 => 10_000,
            < 10_000_000 => 100_000,
            _ => 1_000_000
        };
        return Clamp(allowed / step * step);
    }

    /// <summary>The slider's position for an amount.</summary>
    public float ShareOf(long amount) => Max > Min ? (float)(Clamp(amount) - Min) / (Max - Min) : 0;

    long Clamp(long amount) => Math.Clamp(amount, Min, Math.Max(Min, Max));
}
