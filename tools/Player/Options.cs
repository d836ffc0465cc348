using System.Globalization;

namespace Quellin.Player;

/// <summary>Reads the command line.</summary>
sealed class Options(string[] args)
{
    public string Mode => Text("mode") ?? "main";
    public int Games => Number("games", 1);
    public int Seed => Number("seed", 1);

    /// <summary>The server's waits are divided by this. 0 means that there are no waits.</summary>
    public double Speed => Text("speed") is { } speed ? double.Parse(speed, CultureInfo.InvariantCulture) : 0;

    /// <summary>The address of a running server. Null starts one in this process.</summary>
    public string? Server => Text("server");

    public bool Has(string name) => args.Contains($"--{name}");
    public int Number(string name, int otherwise) => Text(name) is { } number ? int.Parse(number, CultureInfo.InvariantCulture) : otherwise;
    public string? Text(string name) => Array.IndexOf(args, $"--{name}") is >= 0 and var place && place + 1 < args.Length ? args[place + 1] : null;
}
