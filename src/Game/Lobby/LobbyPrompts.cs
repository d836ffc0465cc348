using Microsoft.Extensions.DependencyInjection;
using Quellin.Framework;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The order in which the prompts are tried. Those before <see cref="Facebook"/> are tried only after a game.</summary>
public enum PromptOrder { VideoProgress, SpecialOffer, VideoSuggestion, Facebook, Rating }

/// <summary>A popup that may be shown when the player enters the lobby, for example an offer.</summary>
public interface ILobbyPrompt
{
    /// <returns>False if the prompt isn't due. Then the next one is tried.</returns>
    bool Show(Action done);
}

/// <summary>Shows at most one prompt each time the player enters the lobby.</summary>
public sealed class LobbyPrompts(IServiceProvider services, KeltraDirector director, UserModel userModel) : IArrivalStep
{
    public void Show(Action done)
    {
        bool playedGame = director.ConsumeParameter<bool>("PlayedGame");
        var first = playedGame ? PromptOrder.VideoProgress : PromptOrder.Facebook;
        var prompts = Enum.GetValues<PromptOrder>().Where(order => order >= first).Select(order => services.GetKeyedService<ILobbyPrompt>(order));
        if (!userModel.IsActive || !prompts.Any(prompt => prompt?.Show(done) == true)) done();
    }
}

public sealed class FacebookPrompt(FacebookPopupLogic facebook, PopupManager popups, StartLoginSignal startLogin) : ILobbyPrompt
{
    public bool Show(Action done)
    {
        if (!facebook.ShouldDisplayPopup()) return false;
        new FacebookLoginPopup(() => startLogin.Dispatch(LoginSettings.Facebook_Switch)).Show(popups, onDismiss: done);
        return true;
    }
}

public sealed class RatingPrompt(RatePopupLogic rating, PopupManager popups) : ILobbyPrompt
{
    public bool Show(Action done)
    {
        if (!rating.ShouldDisplayPopup()) return false;
        new RatePopup(rating.SendServerClaim).Show(popups, onDismiss: done);
        return true;
    }
}

static class PromptRows
{
    public static void AddPrompt<T>(this BindingTable bindings, PromptOrder order) where T : class, ILobbyPrompt =>
        bindings.AddKeyedSingleton<ILobbyPrompt, T>(order);
}
