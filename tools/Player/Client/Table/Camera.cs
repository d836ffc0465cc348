using Quellin.Game;

namespace Quellin.Player;

/// <summary>Saves what the player sees at the stations of a game, once each.</summary>
sealed class Camera(Client client, string? folder)
{
    const double Opening = 0.8; // seconds

    static readonly (string Name, Func<Client, bool> Shows)[] Stations =
    [
        ("result", client => client.Find<GameResultPopup>() != null),
        ("round", client => client.Find<RoundResultController>() != null),
        ("early-end", client => client.Find<FastGameEndController>()?.Find<Card>() is { Alpha: 1 }),
        ("kitty", client => client.Find<KittyPanel>(panel => panel.IsOpen) is { } panel && panel.KittyCount() > 2),
        ("bid", client => client.Find<AuctionPanel>(panel => panel.IsOpen) != null),
        ("choice", client => client.Find<ChoicePanel>(panel => panel.IsOpen && panel is not KittyPanel) != null),
        ("trick", client => client.Find<Pile>()?.PileSize == 3),
        ("deal", client => ScreenState.Held(client).Count() is > 6 and < 12), // the first time
    ];

    readonly HashSet<string> taken = [];
    string station = "";
    double since;

    /// <summary>Stands in the pictures' names.</summary>
    public string Room { get; set; } = "table";

    /// <summary>Takes a picture if there is a new one to take. True while it waits for what is still opening.</summary>
    public bool Waits()
    {
        if (folder == null) return false;
        string name = $"{Room}-{Stations.FirstOrDefault(station => station.Shows(client)).Name}";
        if (name.EndsWith('-') || taken.Contains(name)) return false;
        if (station != name) (station, since) = (name, client.Time);
        if (client.Time < since + Opening) return true;
        Take(folder, name);
        return false;
    }

    /// <summary>A picture, and the end of the game's log.</summary>
    public void Witness(string name)
    {
        if (folder == null) return;
        Take(folder, name);
        File.WriteAllLines(Path.Combine(folder, $"{name}.log"), client.LastLines);
    }

    void Take(string folder, string name)
    {
        taken.Add(name);
        Directory.CreateDirectory(folder);
        client.Save(Path.Combine(folder, $"{name}.png"));
    }
}
