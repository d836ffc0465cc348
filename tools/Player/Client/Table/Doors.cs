using Quellin.Controls;
using Quellin.Game;

namespace Quellin.Player;

/// <summary>The player's way from the lobby to a table in each kind of room, and back.</summary>
sealed class Doors(Machine machine)
{
    public bool IsAtTable => machine.Find<TableScreen>() != null;

    /// <summary>Returns early when the next game begins before he has left, or the server brings him back to one.</summary>
    public async Task Enter(string room)
    {
        await machine.Until(() => machine.Find<GameResultPopup>() == null || machine.Press("Leave") && false); // it goes by itself, too
        string card = CardOf(room);
        await machine.Until(() => IsAtTable || machine.Dismiss() && (machine.Press(card) || Look(card)));
        if (room is not ("classic" or "practice")) await machine.Until(() => IsAtTable || machine.Offers("All rooms"));
        await machine.Until(() => IsAtTable || room == "practice" || (room == "plain-solo" ? SitAlone() : machine.Press("Play now")));
        await machine.Until(() => IsAtTable);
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

    // The card may lie beside the window, or the player is still in another room.
    bool Look(string card)
    {
        machine.Press("All rooms");
        if (machine.Find<FancyCarouselItem>(item => item.Name == card) is not { } room) return false;
        machine.Stage.Move(machine.Stage.Root.Middle);
        machine.Stage.Wheel(new(0, room.Middle.X < machine.Stage.Root.Middle.X ? 1 : -1));
        return false;
    }

    // Where everybody plays alone, one computer waits; at the others there are two or three.
    bool SitAlone()
    {
        var seats = machine.All<Button>().Where(button => button.Text == "Sit").GroupBy(button => button.Parent!.Parent).FirstOrDefault(table => table.Count() == 3);
        return seats != null && machine.Press(seats.First());
    }
}
