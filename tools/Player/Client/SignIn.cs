/*
 * Runs a fixed list of sign-in stories one after the other and prints a line for each. A case is a
 * name and a function that drives a fresh Visit: it provokes a fault or an interruption, answers
 * the popup and usually ends with the arrival in the lobby. Waiting steps signal failure with a
 * TimeoutException, which Run turns into a failed case before it continues with the next.
 */
using Quellin.Game;

namespace Quellin.Player;

/// <summary>Everything that can happen to a player on the way to the lobby. Each case has its own server and client.</summary>
static class SignIn
{
    static readonly (string Name, Func<Visit, Task> Play)[] Cases =
    [
        ("first start", visit => visit.EnterAsGuest()),
        ("second start", async visit =>
        {
            await visit.EnterAsGuest();
            visit.Client.Restart();
            // No guest entry here: after a restart the client must get to the lobby without being
            // asked again.
            await visit.Arrive();
        }),
        ("sign out", async visit =>
        {
            await visit.EnterAsGuest();
            await visit.Client.Click("Settings");
            await visit.Client.Click("Log out");
            await visit.EnterAsGuest();
        }),
        ("wrong secret", visit => TryAgain(visit, "refuse 2 5")),
        ("server down", visit => TryAgain(visit, "http login fail 503")),
        ("ban", visit => TryAgain(visit, "login 1001 banned game 3")),
        ("permanent ban", visit => TryAgain(visit, "login 1001 banned game 60")),
        ("forced update", async visit =>
        {
            await visit.Fail("login 1001 update", "UPDATE");
            await visit.Client.Until(() => visit.Client.Offers("UPDATE")); // it comes again, because the update is mandatory
            // This case ends at the page in the browser instead of the lobby, so the page becomes
            // its result.
            visit.End = $"{visit.Client.Stage.Browser.Page}";
        }),
        ("legal text", async visit =>
        {
            await visit.Fail("login 1001 legal", "Accept");
            // Accepting is enough to continue, whereas TryAgain has to enter as a guest once more.
            await visit.Arrive();
        }),
        ("account link", async visit =>
        {
            await visit.EnterAsGuest();
            // The lobby only offers this after a game.
            visit.Client.Get<StartLoginSignal>().Dispatch(LoginSettings.Facebook_Switch);
            await visit.SignInAtFacebook();
            await visit.Answer("Move");
            // Waits until the user model shows the linked account, so that arriving with the old
            // guest account isn't enough.
            await visit.Client.Until(() => visit.Client.Get<UserModel>() is { IsUserLoggedIn: true, user.isFacebookUser: true });
            await visit.Arrive();
        }),
        ("second login elsewhere", async visit =>
        {
            await visit.EnterAsGuest();
            visit.Server.Do("second 1001");
            await visit.Answer("Reconnect");
            await visit.Arrive();
        }),
        ("maintenance notice", async visit =>
        {
            await visit.EnterAsGuest();
            visit.Server.Do("maintenance 1");
            await visit.Answer("OKAY");
            await visit.Answer("Reconnect");
            await visit.Arrive();
        }),
    ];

    /// <param name="pictures">A folder for a picture of each popup.</param>
    public static async Task<bool> Run(int seed, string? pictures)
    {
        if (pictures != null) Directory.CreateDirectory(pictures);
        bool isFine = true;
        foreach (var (name, play) in Cases)
        {
            await using var visit = await Visit.Begin(name, seed, pictures);
            // Only a timeout is a result of the case; other exceptions end the whole run.
            try { await play(visit); }
            catch (TimeoutException stuck)
            {
                isFine = false;
                visit.End = $"STUCK. {stuck.Message}";
            }
            // The column fits the longest name, "second login elsewhere", with 22 letters.
            Console.WriteLine($"{name,-22} {visit}");
        }
        return isFine;
    }

    static async Task TryAgain(Visit visit, string fault)
    {
        await visit.Fail(fault, "OKAY");
        await visit.EnterAsGuest();
    }
}
