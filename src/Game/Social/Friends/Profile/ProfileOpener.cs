using Quellin.Engine;
using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Opens the profile that the player has requested when the response arrives.</summary>
public sealed class ProfileOpener(ProfilePanel panel, LoadingWidgetService waiting, UserProfileRequestSignal asked,
    UserProfileResponseSignal answered, UserProfileSignal received)
{
    LoadingWidgetService.Ticket? wait;
    long awaited;

    public void AddTo(Node screen, Node panels)
    {
        panels.Add(panel);
        screen.Listen(asked, Await);
        screen.Listen(received, Show);
    }

    public void Close() => panel.Close();

    void Await(long uid)
    {
        if (Utils.IsFakeUser(uid)) return;
        wait?.Hide();
        awaited = uid;
        wait = waiting.ShowCanvasWithHideSignals(answered);
        wait.GivenUp += () => awaited = 0;
    }

    // The player may have asked for another one meanwhile. That request is dropped while the first one has no answer.
    void Show(UserProfileResponse profile)
    {
        if (awaited == 0) return;
        if (profile.user.longUID != awaited)
        {
            asked.Dispatch(awaited);
            return;
        }
        awaited = 0;
        panel.Show(profile);
    }
}

public sealed class LobbyProfile(ProfileOpener opener, UserModel userModel, UserProfileRequestSignal ask) : ILobbyAddOn
{
    public void AddTo(FancyLobbyView lobby)
    {
        opener.AddTo(lobby, lobby.Panels);
        lobby.Profile.Clicked += () => ask.Dispatch(userModel.user.longUID);
    }
}

public sealed class TableProfile(ProfileOpener opener, GameScreenPopupToggleSignal choicesToggled, OpenInboxSignal inboxOpened) : ITableAddOn
{
    public bool InPractice => true;

    // A profile covers the cards and even the choices. It closes when the player has to choose: his time runs.
    public void AddTo(TableScreen table)
    {
        opener.AddTo(table, table.Add(new Node(), Place.All()));
        table.Listen(choicesToggled, isOpen =>
        {
            if (isOpen) opener.Close();
        });
        table.Listen(inboxOpened, opener.Close);
    }
}
