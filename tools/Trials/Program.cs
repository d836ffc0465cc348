using Quellin.Trials;

// Long tests and measurements. The last line of each output is JSON.
var trials = new Dictionary<string, Func<string[], int>>
{
    ["connections"] = Connections.Run,
    ["logs"] = Logs.Run,
    ["decoding"] = Decoding.Run,
    ["hostile"] = Hostile.Run,
    ["json"] = JsonSpeed.Run,
    ["tracking"] = Tracking.Run,
    ["players"] = Players.Run,
};
if (args.Length > 0 && trials.TryGetValue(args[0], out var trial)) return trial(args[1..]);
Console.Error.WriteLine($"Say which: {string.Join(", ", trials.Keys)}");
return 2;
