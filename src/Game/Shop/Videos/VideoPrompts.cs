using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Offers rewarded videos to a player who returns from a game. After a refusal nothing is offered until the next login.</summary>
public abstract class VideoPrompt : ILobbyPrompt
{
    protected VideoPrompt(LoginSuccessSignal loggedIn, UserModel userModel, KeltraDirector director) => loggedIn.Add((_, _) =>
    {
        bool isReturning = userModel.reconnectedWhilePlaying || director.TopScene != QuellinScenes.IntroScene;
        if (!isReturning) UserDismiss = false;
    });

    protected bool UserDismiss { get; private set; }

    public abstract bool Show(Action done);

    protected void Refuse() => UserDismiss = true;

    // A message about a video closes the popup only for a while.
    protected static void Show(Popup popup, PopupManager popups, Action done) => popup.Show(popups, onDismiss: () =>
    {
        if (!popups.Contains(popup)) done();
    });
}

public sealed class VideoProgressPrompt(AdsTools tools, LoginSuccessSignal loggedIn, UserModel userModel, KeltraDirector director)
    : VideoPrompt(loggedIn, userModel, director)
{
    public override bool Show(Action done)
    {
        if (UserDismiss || !tools.Service.CheckLimit(PlacementId.SuggestionProgress)) return false;
        Show(new SuggestionProgressPopup(owner => new(PlacementId.SuggestionProgress, owner, tools), Refuse), tools.Popups, done);
        return true;
    }
}

/// <summary>Shown only if there are no special offers left for this player.</summary>
public sealed class VideoSuggestionPrompt(AdsTools tools, SpecialOfferController offers, LoginSuccessSignal loggedIn, UserModel userModel,
    KeltraDirector director)
    : VideoPrompt(loggedIn, userModel, director)
{
    public override bool Show(Action done)
    {
        if (UserDismiss || offers.CheckSessionCount() || !tools.Service.CheckLimit(PlacementId.SuggestionPopup)) return false;
        Show(new SuggestionPopup(owner => new(PlacementId.SuggestionPopup, owner, tools), Refuse), tools.Popups, done);
        return true;
    }
}
