namespace Quellin.Game;

/// <summary>Reports each step that a player takes in the tutorial.</summary>
public sealed class TutorialFunnel(TutorialModel tutorial, IHTrackManager track, UserModel userModel)
{
    public void Report(string kingdom, string phylum, string step)
    {
        string? genus = userModel.IsUserLoggedIn ? HTrackHelper.getGenus(userModel, 0) : null;
        track.LogTutorialFunnel(tutorial.UniqueId, new(kingdom, phylum, step.ToLowerInvariant(), Genus: genus));
    }
}
