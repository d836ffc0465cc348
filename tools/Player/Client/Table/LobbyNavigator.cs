using Quellin.Controls;
using Quellin.Game;

namespace Quellin.Player;

/// <summary>The player's way from the terrace to a table in each kind of room.</summary>
sealed class LobbyNavigator(Client client)
{
    const double Pace = 1; // seconds, in which the lobby follows a press

    double last;

    /// <summary>The room whose card he pressed last.</summary>
    public string? Room { get; private set; }

    /// <summary>The next step, from wherever he is.</summary>
    public void Approach(string room)
    {
        if (client.Time < last + Pace || !client.Dismiss() || client.TryPress("Play as guest") || !client.ReachesLobby()) return;
        last = client.Time;
        if (Room == room && IsInRoom(room)) _ = room == "plain-solo" ? SitAlone() : client.TryPress("Play now");
        else if (client.TryPress(CardOf(room))) Room = room;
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

    bool IsInRoom(string room) => room == "classic" ? client.Find<ClassicRoomController>() is { IsOpen: true } : client.Offers("All rooms");

    // The card may lie beside the window, or the player is still in another room.
    void Look(string card)
    {
        client.TryPress("All rooms");
        if (client.Find<FancyCarouselItem>(item => item.Name == card) is not { } room) return;
        client.Stage.Move(client.Stage.Root.Middle);
        client.Stage.Wheel(new(0, room.Middle.X < client.Stage.Root.Middle.X ? 1 : -1));
    }

    // Where everybody plays alone, one computer waits; at the others there are two or three.
    bool SitAlone()
    {
        var seats = client.All<Button>().Where(button => button.Text == "Sit")
            .GroupBy(button => button.Parent!.Parent).FirstOrDefault(table => table.Count() == 3);
        return seats != null && client.TryPress(seats.First());
    }
}
