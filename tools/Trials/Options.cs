using System.Globalization;

namespace Quellin.Trials;

/// <summary>Reads the command line after the trial's name: "--size 1000 --seed 7".</summary>
static class Options
{
    public static int Number(this string[] args, string name, int otherwise) =>
        Array.IndexOf(args, $"--{name}") is >= 0 and var place && place + 1 < args.Length
            ? int.Parse(args[place + 1], CultureInfo.InvariantCulture)
            : otherwise;
}
