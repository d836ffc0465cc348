using System.Globalization;

namespace Quellin.Player;

/// <summary>What stands on the command line.</summary>
sealed class Options(string[] args)
{
    public string Mode => Text("mode") ?? "main";
    public int Games => Number("games", 1);
    public int Seed => Number("seed", 1);

    /// <summary>What the server's waits are divided by. 0: there are none.</summary>
    public double Speed => Text("speed") is { } speed ? double.Parse(speed, CultureInfo.InvariantCulture) : 0;

    /// <summary>Another server than one in this program.</summary>
    public string? Server => Text("server");

    public bool Has(string name) => args.Contains($"--{name}");
    public int Number(string name, int otherwise) => Text(name) is { } number ? int.Parse(number, CultureInfo.InvariantCulture) : otherwise;
    public string? Text(string name) => Array.IndexOf(args, $"--{name}") is >= 0 and var place && place + 1 < args.Length ? args[place + 1] : null;
}
