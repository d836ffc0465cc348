using Quellin.Framework;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class OpenTutorialCommand(TutorialView.OpenedFrom from, KeltraDirector director, TutorialModel tutorial) : Command
{
    /// <summary>The scene's parameter that tells from where it was opened.</summary>
    public const string From = "From";

    public override void Execute()
    {
        if (tutorial.IsActive) return; // a double click
        tutorial.IsActive = true;
        director.ChangeScene(QuellinScenes.TutorialScene, new() { [From] = from });
    }
}
