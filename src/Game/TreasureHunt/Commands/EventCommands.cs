/*
 * Applies what the server announces about a treasure hunt: a change of the event, a run lost while
 * the player was away, and the end of a chest. Each command writes to TreasureHuntModel first and
 * dispatches its signal afterwards, because listeners read the details from the model.
 */
using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>An event has begun, ends soon or is over.</summary>
public sealed class TreasureHuntEventUpdateResponseCommand(TreasureHuntEventUpdateResponse response, TreasureHuntModel hunt,
    GameModel game, KeltraDirector director, QuellinHttpClient http, HttpRequestManager requests, INotificationService notifications,
    TreasureHuntEventUpdateSignal updated) : Command
{
    public override void Execute()
    {
        hunt.Update(response);
        // True on the map and also at a table that belongs to the hunt.
        bool isThere = director.TopScene == QuellinScenes.TreasureHuntScene || game.IsTreasureHunt;
        // With 0 seconds left, a player in the lobby gets the notification and a false signal. One
        // who is still in the hunt goes on below, and the event data is loaded for him as for a
        // running event.
        if (response.RemainingSeconds <= 0 && !isThere)
        {
            notifications.AddNotification(TreasureHuntStrings.EventOverDuringRuntime);
            updated.Dispatch(false);
            return;
        }
        // The answer arrives after Execute has returned, so the command is kept until Update
        // releases it or the request fails.
        Retain();
        http.Send<HttpGetEventDataWrapper>(requests.CreateGetEventDataRequest(), Update, (_, _) => Fail());
    }

    void Update(HttpGetEventDataWrapper answer)
    {
        hunt.Load(answer.Data);
        updated.Dispatch(true);
        Release();
    }
}

/// <summary>The player's run has ended while he was away.</summary>
public sealed class NotifyUserLostTreasureHuntProgressResponseCommand(NotifyUserLostTreasureHuntProgressResponse response,
    TreasureHuntModel hunt, TreasureHuntLostSignal lost) : Command
{
    public override void Execute()
    {
        if (!response.isSuccess()) return;
        // The signal carries no data, so the last step must be in the model before it is
        // dispatched.
        hunt.SetExpiredWhileOffline(response.LastStep);
        lost.Dispatch();
    }
}

public sealed class TreasureHuntChestEndResponseCommand(TreasureHuntChestEndResponse response, TreasureHuntModel hunt,
    TreasureHuntChestEndSignal ended) : Command
{
    public override void Execute()
    {
        // A refusal leaves the step and time of the next chest as they were.
        if (!response.isSuccess()) return;
        hunt.NextChestStep = response.NextChestStep;
        hunt.NextChestTime = response.NextChestTime;
        ended.Dispatch();
    }
}
