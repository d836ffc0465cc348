using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Game;

namespace Quellin.Rig;

/// <summary>The player's way into the lobby and to a table, past whatever greets him there.</summary>
public sealed partial class Client
{
    // What to press on popups that nobody asked for. Whoever adds a greeting adds its answer here.
    static readonly string[] Answers = ["COLLECT", "Sit Again", "Okay", "OKAY", "Reconnect", "Not now", "Continue"];

    double lastAnswer;

    /// <summary>Signed in and in the lobby, with nothing in the way.</summary>
    public bool IsInLobby => Scene == QuellinScenes.LobbyScene && !IsGreeted && !HasWheel
        && Get<UserModel>().IsUserLoggedIn && Get<INetworkService>().IsConnected;

    // A popup, an unread message that opens by itself, or the card of a new event.
    bool IsGreeted => Find<Popup>() != null || Find<InboxPanel>() != null || Get<TreasureHuntEntrance>().IsRevealing;

    // It is there before it can be seen.
    bool HasWheel => Stage.Root.Find<DailyBonusController>() is { IsOpen: true };

    /// <summary>The same, but the player leaves the wheel of the day and a letter that has opened by itself.</summary>
    public bool ReachesLobby()
    {
        if (HasWheel || Find<InboxPanel>() is { IsOpen: true }) Stage.Type(new KeyPress(Key.Escape));
        return IsInLobby;
    }

    /// <summary>Signs in as a guest if nobody is signed in, and answers what greets the player.</summary>
    public async Task EnterLobby()
    {
        do
        {
            await Until(() => !TryPress("Play as guest") && Dismiss() && ReachesLobby());
            await Run(1); // the curtain opens, and one greeting may follow the other
        }
        while (!IsInLobby);
        Stage.Move(new(0, 0)); // nothing lies below the pointer
    }

    /// <summary>Presses the card of a room, wherever the row of rooms stands.</summary>
    public void ChooseRoom(string name)
    {
        var card = Find<FancyCarouselItem>(card => card.Name == name)
            ?? throw new InvalidOperationException($"There is no room {name}: {string.Join(" | ", Texts)}");
        Find<ScrollView>()!.Reveal(card);
        TryPress(card);
    }

    /// <summary>Goes from the lobby to a table where the player has a seat.</summary>
    /// <param name="room">1: partners, 6: everybody for himself, 15: no bids.</param>
    public async Task EnterTable(int room = 1)
    {
        Get<JoinRoomRequestSignal>().Dispatch(room);
        if (room > 5) // the room shows its tables first
        {
            await Run(1);
            Get<PlayNowRequestSignal>().Dispatch(GameStartTypeHTrack.PlayNow);
        }
        await Until(() => Scene == QuellinScenes.GameScene);
    }

    /// <summary>Takes a seat at the table that he watches.</summary>
    public Task TakeSeat() => Until(() =>
    {
        if (Find<DrawnButton>(button => button.Name == "Sit") is { } seat) TryPress(seat);
        return Scene == QuellinScenes.GameScene && Get<GameModel>() is { spectators: not null } table && !table.IsUserSpectator();
    });

    /// <summary>Answers whatever stands in the player's way. False while something does.</summary>
    public bool Dismiss()
    {
        if (!IsGreeted) return true;
        bool isClosing = Find<Popup>() is { Touchable: false } || Find<InboxPanel>() is { IsOpen: false };
        if (isClosing || Time < lastAnswer + 1) return false;
        lastAnswer = Time;
        if (Find<Popup>() == null || !Answers.Any(TryPress)) Stage.Type(new KeyPress(Key.Escape));
        return false;
    }
}
