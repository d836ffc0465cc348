using Microsoft.Extensions.DependencyInjection;
using Quellin.Framework.Tasks;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The steps that greet a player in the lobby, in their order.</summary>
public enum ArrivalOrder { DailyBonus, Music, InboxConversation, TreasureHuntIntro, TreasureHuntOver, Prompts, Closing }

/// <summary>Something that greets the player whenever he comes to the lobby.</summary>
public interface IArrivalStep
{
    /// <summary>Seconds after which the next step comes in any case; 0 for never, where the player decides.</summary>
    float TimeLimit => 15;

    /// <param name="done">The next step waits for it. Call it at once if there is nothing to show.</param>
    void Show(Action done);
}

/// <summary>Greets the player when he comes to the lobby: one step after the other.</summary>
public sealed class Arrival(ITaskService tasks, IServiceProvider services)
{
    public void ShowSequence(FancyLobbyView lobby)
    {
        foreach (var order in Enum.GetValues<ArrivalOrder>())
        {
            if (services.GetKeyedService<IArrivalStep>(order) is { } step)
                tasks.Enqueue(TaskQueueType.Gift, new CallbackActionTask(done => Show(step, lobby, done), step.TimeLimit));
        }
    }

    // A step that ends because the lobby goes doesn't begin the next one.
    static void Show(IArrivalStep step, FancyLobbyView lobby, Action done)
    {
        if (lobby.Awake) step.Show(done);
    }

    /// <summary>The player has left the lobby: the remaining steps are dropped.</summary>
    public void Stop() => tasks.StopAndClearAll(TaskQueueType.Gift);
}

static class ArrivalRows
{
    public static void AddArrivalStep<T>(this BindingTable bindings, ArrivalOrder order) where T : class, IArrivalStep =>
        bindings.AddKeyedSingleton<IArrivalStep, T>(order);
}
