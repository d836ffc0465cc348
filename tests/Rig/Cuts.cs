namespace Quellin.Rig;

/// <summary>Interrupts the player's connection at a random moment on the way to the lobby or in it, for a random time.</summary>
public static class Cuts
{
    const double Window = 5; // seconds: signing in takes two or three if everything is slow

    static readonly int[] Lengths = [0, 1, 3, 10, 40]; // seconds

    public static async Task<bool> Run(int seed, int count)
    {
        var ends = new List<string>();
        for (int i = 0; i < count; i++) ends.Add(await Play(seed + i));
        foreach (var (end, times) in ends.CountBy(end => end).OrderByDescending(end => end.Value)) Console.WriteLine($"{times,4} x {end}");
        return !ends.Exists(end => end.Contains("STUCK"));
    }

    /// <summary>Returns the texts that the player has read until he was back. They contain STUCK if he didn't return.</summary>
    public static async Task<string> Play(int seed)
    {
        var dice = new Random(seed);
        double moment = dice.NextDouble() * Window;
        int length = Lengths[dice.Next(Lengths.Length)];
        await using var visit = await Visit.Begin("cut", seed);
        try
        {
            await visit.Client.Until(() => visit.Client.Offers("Play as guest"));
            foreach (string slow in (string[])["delay 300", "http login slow 600", "http optimize slow 600"]) visit.Server.Do(slow);
            visit.Client.Press("Play as guest");
            await visit.Wait(moment);
            visit.Server.Do($"cut {length}");
            await visit.Wait(1);
            await visit.Return();
            return visit.ToString();
        }
        catch (TimeoutException stuck) { return $"STUCK (seed {seed}: cut after {moment:0.00} s for {length} s). {stuck.Message}"; }
    }
}
