using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Signs in again if a new day has begun. The next steps wait until the player has closed what he has open.</summary>
public sealed class NewDayStep(DailyLogin login, BackButton backButton, Stage stage) : IArrivalStep
{
    public float TimeLimit => 0;

    public void Show(Action done)
    {
        if (login.IsDue && stage.Root.Find<FancyLobbyView>() is { } lobby) lobby.Run(SignIn(done));
        else done();
    }

    IEnumerator<Wait> SignIn(Action done)
    {
        while (!backButton.ReachesScene) yield return Wait.Frame;
        bool hasEnded = false;
        login.Start(() => hasEnded = true);
        while (!hasEnded || !backButton.ReachesScene) yield return Wait.Frame;
        done();
    }
}
