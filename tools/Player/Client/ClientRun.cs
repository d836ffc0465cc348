/*
 * Picks one kind of run from the options, plays it on a single thread and turns its result into an
 * exit code.
 */
using Quellin.Engine;

namespace Quellin.Player;

/// <summary>Plays the real game by its buttons.</summary>
static class ClientRun
{
    /// <returns>The program's exit code: 0 if no error was found.</returns>
    public static int Run(Options options)
    {
        Allocator.SetLimits();
        // A missing display or a timeout prints just its message and gives 1, while other
        // exceptions pass through.
        try { return OneThread.Run(() => Play(options)) ? 0 : 1; }
        catch (Exception fault) when (fault is NoDisplayException or TimeoutException)
        {
            Console.Error.WriteLine(fault.Message);
            return 1;
        }
    }

    /// <summary>
    /// The first match wins: sign-in hides purchases, and a purchase count of 0 falls through to
    /// the next choice.
    /// </summary>
    static Task<bool> Play(Options options) =>
        options.Has("sign-in") ? SignIns(options)
        : options.Number("purchases", 0) is > 0 and var count ? Purchases.Run(options.Seed, count)
        : options.Has("roam") ? RoamRun.Run(options)
        : ClientGames.Run(options);

    static async Task<bool> SignIns(Options options)
    {
        bool isFine = await SignIn.Run(options.Seed, options.Text("pictures"));
        // The cuts run even if the sign-ins failed, and either failure makes the result false.
        if (options.Number("cuts", 0) is > 0 and var cuts) isFine &= await Cuts.Run(options.Seed, cuts);
        return isFine;
    }
}
