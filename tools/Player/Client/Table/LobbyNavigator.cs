using Quellin.Controls;
using Quellin.Game;

namespace Quellin.Player;

/// <summary>Leads the player from any screen to a table in the given room.</summary>
sealed class LobbyNavigator(Client client)
{
    const double PressInterval = 1; // seconds

    double last;

    /// <summary>The last room that he has entered.</summary>
    public string? Room { get; private set; }

    /// <summary>Takes the next step towards a table.</summary>
    public void Approach(string room)
    {
        if (client.Time < last + PressInterval || !client.Dismiss() || client.TryPress("Play as guest") || !client.ReachesLobby()) return;
        last = client.Time;
        if (Room == room && IsInRoom(room)) _ = room == "plain-solo" ? SitAlone() : client.TryPress("Play now");
        else if (client.TryPress(CardOf(room))) Room = room;
        else ScrollTo(CardOf(room));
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

    // The card may be outside the window, or the player may still be in another room.
    void ScrollTo(string card)
    {
        client.TryPress("All rooms");
        if (client.Find<FancyCarouselItem>(item => item.Name == card) is not { } room) return;
        client.Stage.Move(client.Stage.Root.Middle);
        client.Stage.Wheel(new(0, room.Middle.X < client.Stage.Root.Middle.X ? 1 : -1));
    }

    // Tables for solo games have one computer player, the others have two or three.
    bool SitAlone()
    {
        var seats = client.All<Button>().Where(button => button.Text == "Sit")
            .GroupBy(button => button.Parent!.Parent).FirstOrDefault(table => table.Count() == 3);
        return seats != null && client.TryPress(seats.First());
    }
}
