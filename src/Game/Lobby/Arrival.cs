using Microsoft.Extensions.DependencyInjection;
using Quellin.Framework.Tasks;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The steps that are shown when the player enters the lobby, in this order.</summary>
public enum ArrivalOrder { NewDay, DailyBonus, Music, InboxConversation, TreasureHuntIntro, TreasureHuntOver, Prompts, Closing }

/// <summary>Something that is shown whenever the player enters the lobby.</summary>
public interface IArrivalStep
{
    /// <summary>Seconds after which the next step starts in any case; 0 to wait without a limit, for steps that the player ends.</summary>
    float TimeLimit => 15;

    /// <param name="done">Starts the next step. Call it at once if there is nothing to show.</param>
    void Show(Action done);
}

/// <summary>Runs the arrival steps one after the other when the player enters the lobby.</summary>
public sealed class Arrival(ITaskService tasks, IServiceProvider services)
{
    /// <summary>Some steps still wait for the one before.</summary>
    public bool IsUnderWay => tasks.TaskCount(TaskQueueType.Gift) > 0;

    public void ShowSequence(FancyLobbyView lobby)
    {
        foreach (var order in Enum.GetValues<ArrivalOrder>())
        {
            if (services.GetKeyedService<IArrivalStep>(order) is { } step)
                tasks.Enqueue(TaskQueueType.Gift, new CallbackActionTask(done => Show(step, lobby, done), step.TimeLimit));
        }
    }

    // A step that is ended because the lobby closes must not start the next one.
    static void Show(IArrivalStep step, FancyLobbyView lobby, Action done)
    {
        if (lobby.Awake) step.Show(done);
    }

    /// <summary>Drops the remaining steps when the player leaves the lobby.</summary>
    public void Stop() => tasks.StopAndClearAll(TaskQueueType.Gift);
}

static class ArrivalRows
{
    public static void AddArrivalStep<T>(this BindingTable bindings, ArrivalOrder order) where T : class, IArrivalStep =>
        bindings.AddKeyedSingleton<IArrivalStep, T>(order);
}
