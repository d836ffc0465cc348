using Quellin.Controls;
using Quellin.Game;

namespace Quellin.Player;

/// <summary>The player's way from the terrace to a table in each kind of room.</summary>
sealed class Doors(Machine machine)
{
    const double Pace = 1; // seconds, in which the lobby follows a press

    double last;

    /// <summary>The room whose card he pressed last.</summary>
    public string? Room { get; private set; }

    /// <summary>The next step, from wherever he is.</summary>
    public void Approach(string room)
    {
        if (machine.Time < last + Pace || !machine.Dismiss() || machine.Press("Play as guest")) return;
        last = machine.Time;
        if (Room == room && IsInRoom(room)) _ = room == "plain-solo" ? SitAlone() : machine.Press("Play now");
        else if (machine.Press(CardOf(room))) Room = room;
        else Look(CardOf(room));
    }

    static string CardOf(string room) => room switch
    {
        "classic" => "Classic",
        "vip" => "VIP",
        "solo" => "Solo",
        "plain" or "plain-solo" => "Tamble",
        "practice" => "Practice",
        _ => throw new ArgumentException($"There is no room {room}: classic, vip, solo, plain, plain-solo, practice.")
    };

    bool IsInRoom(string room) => room == "classic" ? machine.Find<ClassicRoomController>() is { IsOpen: true } : machine.Offers("All rooms");

    // The card may lie beside the window, or the player is still in another room.
    void Look(string card)
    {
        machine.Press("All rooms");
        if (machine.Find<FancyCarouselItem>(item => item.Name == card) is not { } room) return;
        machine.Stage.Move(machine.Stage.Root.Middle);
        machine.Stage.Wheel(new(0, room.Middle.X < machine.Stage.Root.Middle.X ? 1 : -1));
    }

    // Where everybody plays alone, one computer waits; at the others there are two or three.
    bool SitAlone()
    {
        var seats = machine.All<Button>().Where(button => button.Text == "Sit")
            .GroupBy(button => button.Parent!.Parent).FirstOrDefault(table => table.Count() == 3);
        return seats != null && machine.Press(seats.First());
    }
}
