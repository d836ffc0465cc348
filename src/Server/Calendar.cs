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

    /// <summary>
    /// A day that has begun doesn't end because the date goes back by one, as on a flight to the west. Otherwise the player would get again what
    /// there is once a day.
    /// </summary>
    public DateOnly Today
    {
        get
        {
            var date = DateOnly.FromDateTime(Now.DateTime);
            return state.Today == date.AddDays(1) ? state.Today : date;
        }
    }

    public void MoveOn(int days)
    {
        state.DaysAhead += days;
        Check();
    }

    /// <summary>Notices that a new day has begun.</summary>
    public void Check()
    {
        if (state.Today == Today) return;
        state.Today = Today;
        DayBegan?.Invoke();
    }
}
