namespace Quellin.Server;

/// <summary>
/// The server's days. Tests move them on with "days N"; the clock (<see cref="Loop.Now"/>) stays as it is. So whatever is counted in days
/// or shown as a date goes by the calendar, and whatever is counted in seconds or hours by the clock.
/// </summary>
sealed class Calendar(Loop loop, SavedState state)
{
    /// <summary>A new day has begun, perhaps while the server was off.</summary>
    public event Action? DayBegan;

    public DateTimeOffset Now => loop.Clock.GetLocalNow().AddDays(state.DaysAhead);
    public DateOnly Today => DateOnly.FromDateTime(Now.DateTime);

    public void MoveOn(int days)
    {
        state.DaysAhead += days;
        Check();
    }

    /// <returns>True if a new day has begun.</returns>
    public bool Check()
    {
        if (state.Today == Today) return false;
        state.Today = Today;
        DayBegan?.Invoke();
        return true;
    }
}
