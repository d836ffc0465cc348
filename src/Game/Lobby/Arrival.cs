using Quellin.Framework;
using Quellin.Framework.Tasks;

namespace Quellin.Game;

/// <summary>What greets the player whenever he comes to the lobby. One thing follows the other: each step tells when he has done with it.</summary>
public sealed class Arrival(ITaskService tasks, IAudioManager audio, UserModel userModel, LobbyPrompts prompts)
{
    public void ShowSequence()
    {
        if (audio.Music == null) Add(new ExecuteActionTask(audio.PlayMusic));
        Add(new CallbackActionTask(ShowPopups));
    }

    /// <summary>The player has gone on: nothing that is left is for another scene.</summary>
    public void Stop() => tasks.StopAndClearAll(TaskQueueType.Gift);

    void Add(Framework.Tasks.Task step) => tasks.Enqueue(TaskQueueType.Gift, step);

    void ShowPopups(Action done)
    {
        if (!userModel.IsActive || !prompts.Show(done)) done();
    }
}
