using Quellin.Game;

namespace Quellin.Player;

/// <summary>Saves one picture of each stage of a game.</summary>
sealed class Camera(Client client, string? folder)
{
    const double OpeningTime = 0.8; // seconds

    static readonly (string Name, Func<Client, bool> Shows)[] Stages =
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
    string stage = "";
    double since;

    /// <summary>The prefix of the file names.</summary>
    public string Room { get; set; } = "table";

    /// <summary>Takes a picture if this stage is new.</summary>
    /// <returns>True while a panel is still opening, so that the player has to wait.</returns>
    public bool TakeNew()
    {
        if (folder == null) return false;
        string name = $"{Room}-{Stages.FirstOrDefault(stage => stage.Shows(client)).Name}";
        if (name.EndsWith('-') || taken.Contains(name)) return false;
        if (stage != name)
        {
            stage = name;
            since = client.Time;
        }
        if (client.Time < since + OpeningTime) return true;
        Take(folder, name);
        return false;
    }

    /// <summary>Saves a picture and the end of the game's log.</summary>
    public void SaveFinding(string name)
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
