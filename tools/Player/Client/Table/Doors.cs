using Quellin.Controls;
using Quellin.Game;

namespace Quellin.Player;

/// <summary>The player's way from the lobby to a table in each kind of room, and back.</summary>
sealed class Doors(Machine machine)
{
    public static readonly string[] Rooms = ["classic", "vip", "solo", "plain", "plain-solo", "practice"];

    public bool IsAtTable => machine.Find<TableScreen>() != null;

    public async Task Enter(string room)
    {
        await Return();
        string card = room switch { "classic" => "Classic", "vip" => "VIP", "solo" => "Solo", "practice" => "Practice", _ => "Tamble" };
        await machine.Until(() => machine.Dismiss() && machine.Press(card));
        if (room is not ("classic" or "practice")) await machine.Until(() => machine.Offers("All rooms"));
        if (room == "plain-solo") await machine.Until(() => SitAlone());
        else if (room != "practice") await machine.Click("Play now");
        await machine.Until(() => IsAtTable);
    }

    /// <summary>From the last result, or from wherever the server has put the player.</summary>
    public async Task Return()
    {
        await machine.Until(() => !IsAtTable || machine.Press("Leave"));
        await machine.Until(() => machine.Dismiss() && (machine.Find<FancyCarousel>() != null || machine.Press("All rooms") && false));
    }

    // Where everybody plays alone, one computer waits; at the others there are two or three.
    bool SitAlone()
    {
        var seats = machine.All<Button>().Where(button => button.Text == "Sit").GroupBy(button => button.Parent!.Parent).FirstOrDefault(table => table.Count() == 3);
        return seats != null && machine.Press(seats.First());
    }
}
