/*
 * Connects the leaderboard panel to its data, to the profile request and to the lobby's footer.
 * The footer button leads to Requested, the service calls ShowPanel at once from its cache or
 * later with the server's answer, and the panel opens if the player is still there.
 */
using Microsoft.Extensions.DependencyInjection;
using Quellin.Framework;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Adds the leaderboards to the lobby.</summary>
public sealed class Leaders(LeaderboardController panel, LeaderboardService service, UserModel userModel, UserProfileRequestSignal askProfile,
    LoginSuccessSignal loggedIn, Panels panels) : ILobbyAddOn
{
    public static void Bind(BindingTable bindings)
    {
        // One instance keeps the cached lists and the last type, while the panel itself is
        // transient.
        bindings.AddSingleton<LeaderboardService>();
        bindings.AddTransient<LeaderboardController>();
        bindings.AddToLobby<Leaders>();
    }

    public void AddTo(FancyLobbyView lobby)
    {
        // The type is restored before TypeChanged has a handler, so this doesn't write back to the
        // service.
        panel.Type = service.LastType;
        panel.TypeChanged += type => service.LastType = type;
        panel.Requested += () => service.FetchDailyLeaderboard(ShowPanel);
        panel.ProfileClicked += askProfile.Dispatch;
        panel.OwnId = userModel.user.uid;
        lobby.Listen(loggedIn, (_, _) => panel.OwnId = userModel.user.uid); // maybe another account
        lobby.Panels.Add(panel);
        lobby.FooterLeft.Put(panel.Button, order: 2);
    }

    void ShowPanel(List<LeaderboardPlayer> top25, List<LeaderboardPlayer> dailyWinners)
    {
        bool hasGoneOn = panel.Gone || panels.AreOpen; // the player has left the lobby meanwhile, or opened something else
        if (!hasGoneOn) panel.ShowPanel(top25, dailyWinners);
    }
}
