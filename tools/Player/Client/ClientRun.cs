namespace Quellin.Player;

/// <summary>Plays with the real game, by its buttons.</summary>
static class ClientRun
{
    /// <returns>The program's exit code: 0 when all went as it should.</returns>
    public static async Task<int> Run(Options options)
    {
        if (!options.Has("sign-in")) return (options.Has("window") ? OneThread.Run(() => ClientGames.Run(options)) : await ClientGames.Run(options)) ? 0 : 1;
        int seed = options.Number("seed", 1);
        bool isFine = await SignIn.Run(seed, options.Text("pictures"));
        if (options.Number("cuts", 0) is > 0 and var cuts) isFine &= await Cuts.Run(seed, cuts);
        return isFine ? 0 : 1;
    }
}
