using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Game;

namespace Quellin.Rig;

/// <summary>The player's way to the lobby and to a table, including everything that is shown on arrival.</summary>
public sealed partial class Client
{
    // The buttons that close unexpected popups. Each new popup on arrival needs its button here.
    static readonly string[] Answers = ["COLLECT", "Sit Again", "Okay", "OKAY", "Reconnect", "Not now", "Continue"];

    static readonly string[] Homewards = ["Leave", "Skip", "Play as guest", "I know the rules", "Accept", "All rooms", .. Answers];

    double lastAnswer;

    /// <summary>The player is signed in and in the lobby, and nothing covers it.</summary>
    public bool IsInLobby => Scene == QuellinScenes.LobbyScene && !IsGreeted && !HasWheel
        && Get<UserModel>().IsUserLoggedIn && Get<INetworkService>().IsConnected;

    // A popup, a conversation that has opened automatically, or the introduction of a new event.
    bool IsGreeted => Find<Popup>() != null || Find<InboxPanel>() != null || Get<TreasureHuntEntrance>().IsRevealing;

    // The panel exists before it is visible.
    bool HasWheel => Stage.Root.Find<DailyBonusController>() is { IsOpen: true };

    /// <summary>Like <see cref="IsInLobby"/>, but first closes the daily bonus and a conversation that has opened automatically.</summary>
    public bool ReachesLobby()
    {
        if (HasWheel || Find<InboxPanel>() is { IsOpen: true }) Stage.Type(new KeyPress(Key.Escape));
        return IsInLobby;
    }

    /// <summary>In the lobby, with nothing open.</summary>
    public bool IsAtRest =>
        ReachesLobby() && !Get<Layers>().AreCovered && Find<FancyCarouselItem>() != null && Find<Panel>(panel => panel.IsOpen) == null;

    /// <summary>Returns to the lobby from anywhere, and closes what is open there.</summary>
    /// <returns>False if neither Escape nor the buttons of popups lead there.</returns>
    public async Task<bool> GoHome()
    {
        for (double end = Time + WaitLimit; Time < end; await Run(1))
        {
            if (Stage.Ended) Restart();
            if (IsAtRest) return true;
            if (!Homewards.Any(TryPress)) Stage.Type(new KeyPress(Key.Escape));
        }
        return false;
    }

    /// <summary>Compares the lobby with the player's account. A change may just be arriving, so differences must last for some time.</summary>
    public async Task<string[]> CompareWithServer()
    {
        await Comes(() => !FindDifferences().Any(), seconds: 20);
        return [.. FindDifferences()];
    }

    /// <summary>Signs in as a guest if nobody is signed in, and closes everything that is shown on arrival.</summary>
    public async Task EnterLobby()
    {
        do
        {
            await Until(() => !TryPress("Play as guest") && Dismiss() && ReachesLobby());
            await Run(1); // the scene transition ends, and there may be several popups one after the other
        }
        while (!IsInLobby);
        Stage.Move(new(0, 0)); // so that nothing is below the pointer
    }

    /// <summary>Clicks the card of a room, scrolling to it if necessary.</summary>
    public void ChooseRoom(string name)
    {
        var card = Find<FancyCarouselItem>(card => card.Name == name)
            ?? throw new InvalidOperationException($"There is no room {name}: {string.Join(" | ", Texts)}");
        Find<ScrollView>()!.Reveal(card);
        TryPress(card);
    }

    /// <summary>Goes from the lobby to a table at which the player has a seat.</summary>
    /// <param name="room">1: team games. 6: solo games. 15: no bids.</param>
    public async Task EnterTable(int room = 1)
    {
        Get<JoinRoomRequestSignal>().Dispatch(room);
        if (room > 5) // these rooms show a list of tables first
        {
            await Run(1);
            Get<PlayNowRequestSignal>().Dispatch(GameStartTypeHTrack.PlayNow);
        }
        await Until(() => Scene == QuellinScenes.GameScene);
    }

    /// <summary>Takes a seat at the table that the player is watching.</summary>
    public Task TakeSeat() => Until(() =>
    {
        if (Find<DrawnButton>(button => button.Name == "Sit") is { } seat) TryPress(seat);
        return Scene == QuellinScenes.GameScene && Get<GameModel>() is { spectators: not null } table && !table.IsUserSpectator();
    });

    /// <summary>Closes whatever covers the screen.</summary>
    /// <returns>False while something does.</returns>
    public bool Dismiss()
    {
        if (!IsGreeted) return true;
        bool isClosing = Find<Popup>() is { Touchable: false } || Find<InboxPanel>() is { IsOpen: false };
        if (isClosing || Time < lastAnswer + 1) return false;
        lastAnswer = Time;
        if (Find<Popup>() == null || !Answers.Any(TryPress)) Stage.Type(new KeyPress(Key.Escape));
        return false;
    }

    IEnumerable<string> FindDifferences()
    {
        var account = Server.AccountOf(UserId);
        var shown = All<CurrencyCounter>().Select(counter => counter.Shown).ToList();
        if (!shown.SequenceEqual([account.Chips, account.Cash]))
            yield return $"the wallet shows {string.Join(" and ", shown)}, the server knows {account.Chips} and {account.Cash}";
        string unread = Find<FooterButton>(button => button.Name == "Inbox")?.News ?? "";
        if (unread != (account.Unread == 0 ? "" : $"{account.Unread}")) yield return $"the inbox shows \"{unread}\", the server knows {account.Unread}";
    }
}
