using Quellin.Game;

namespace Quellin.Player;

/// <summary>Saves what the player sees at the stations of a game, once each.</summary>
sealed class Camera(Machine machine, string? folder)
{
    const double Opening = 0.8; // seconds

    static readonly (string Name, Func<Machine, bool> Shows)[] Stations =
    [
        ("result", machine => machine.Find<GameResultPopup>() != null),
        ("round", machine => machine.Find<RoundResultController>() != null),
        ("kitty", machine => machine.Find<KittyPanel>(panel => panel.IsOpen) is { } panel && panel.KittyCount() > 2),
        ("bid", machine => machine.Find<AuctionPanel>(panel => panel.IsOpen) != null),
        ("choice", machine => machine.Find<ChoicePanel>(panel => panel.IsOpen && panel is not KittyPanel) != null),
        ("trick", machine => machine.Find<Pile>()?.PileSize == 3),
        ("deal", machine => Sight.Held(machine).Count() is > 6 and < 12), // the first time
    ];

    readonly HashSet<string> taken = [];
    string station = "";
    double since;

    /// <param name="room">Stands in the pictures' names.</param>
    /// <returns>True while it waits for what is still opening.</returns>
    public bool Look(string room)
    {
        string name = $"{room}-{Stations.FirstOrDefault(station => station.Shows(machine)).Name}";
        if (folder == null || name.EndsWith('-') || taken.Contains(name)) return false;
        if (station != name) (station, since) = (name, machine.Time);
        if (machine.Time < since + Opening) return true;
        Take(name);
        return false;
    }

    public void Take(string name)
    {
        if (folder == null || !taken.Add(name)) return;
        Directory.CreateDirectory(folder);
        machine.Save(Path.Combine(folder, $"{name}.png"));
    }
}
