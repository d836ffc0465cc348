using System.Globalization;
using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>
/// The table at which the player sits or which he watches: seats, bid, trump and results. It checks no rules; all data comes from the
/// server or from the player's own moves. Seats are the server's, 0 to 3 in playing order.
/// </summary>
public sealed partial class GameModel(LobbyModel lobby, UserModel userModel, IKeltraLogger logger)
{
    const int Seats = 4;

    int ownSeat, watchedSeat = -1;

    /// <summary>The player's own cards as dealt.</summary>
    public int[]? initialHand { get; set; }

    /// <summary>The kitty as the bid's winner found it.</summary>
    public int[]? initialKittyCards { get; set; }

    /// <summary>The friend whom the player followed to this table.</summary>
    public string? joinedFriendUid { get; set; }

    public int sitViewPosition { get; set; }
    public int round { get; set; }

    /// <summary>The number of the trick, from 1. It goes out with each played card.</summary>
    public int turnID { get; set; } = 1;

    /// <summary>Id of the player's card that was sent but isn't confirmed yet; 0 for none.</summary>
    public int lastThrownCard { get; set; }

    public Suits currentTrump { get; set; } = Suits.NONE;
    public RankRule currentRankRule { get; set; } = RankRule.NOT_SELECTED;

    /// <summary>
    /// The rule of the winning bid. It stays no trump, which counts double, when the winner chooses uptown or downtown afterwards.
    /// </summary>
    public RankRule currentBidRankRule { get; set; } = RankRule.NOT_SELECTED;

    /// <summary>True when nothing is left to choose after the bid. Without a trump, that is whether high or low cards win.</summary>
    public bool IsTrumpDecided => IsPlain || currentTrump != Suits.NONE
        || currentBidRankRule == RankRule.NOTRUMP && currentRankRule != RankRule.NOTRUMP;

    public int currentBidWinnerPosition { get; set; } = -1;
    public int currentHighestBidAmount { get; set; }
    public int dealerPosition { get; set; } = -1;
    public RoundResult? currentRoundResult { get; set; }

    /// <summary>The rounds of this game. The last one is still being played.</summary>
    public List<RoundResult>? roundResultHistory { get; set; }

    /// <summary>The card that each seat played last, by view seat.</summary>
    public CardModel?[] last4Cards { get; } = new CardModel?[Seats];

    public List<int> DiscardedKittyCards { get; } = [];
    public User?[]? players { get; set; }
    public List<User>? spectators { get; set; }
    public bool isTablePrivate { get; set; }
    public long betAmount { get; set; }

    /// <summary>The price of leaving a running game, besides the bet.</summary>
    public long punishmentAmount { get; set; }

    public bool isTableMuted { get; set; }
    public bool isTableFastPlay { get; set; }
    public List<int>? gifts { get; set; }
    public List<long>? giftBuyers { get; set; }
    public int maxGameLimit { get; set; }
    public int minGameLimit { get; set; }
    public bool isSolo { get; set; }
    public bool isGameInProgress { get; set; }
    public long tableId { get; private set; }
    public GameStartType startType { get; set; }
    public GameStartTypeHTrack startTypeHTrack { get; set; } = GameStartTypeHTrack.PlayNow;
    public int gameId { get; set; }

    /// <summary>True once a hand was dealt here since the player came.</summary>
    public bool playedGame { get; set; }

    public FiniteStateMachine<FsmState, FsmEvent> StateMachine { get; } = new();
    public FsmState GameState { get => StateMachine.State; set => StateMachine.State = value; }

    public Room? Room { get; private set; }

    public int RoomId
    {
        get;
        set
        {
            field = value;
            Room = lobby.GetRoom(value);
        }
    }

    public bool IsPractice => GetRoomType() == RoomType.Practice;
    public bool IsTreasureHunt => GetRoomType() == RoomType.TreasureHunt;
    public int PlayersCount => players?.Count(player => player is not null) ?? 0;

    /// <summary>The seat that is shown at the bottom.</summary>
    public int MyPosition
    {
        get => IsUserSpectator() ? watchedSeat : ownSeat;
        set => ownSeat = value;
    }

    public bool IsSpectator(string? uid) => spectators?.Exists(user => user.uid == uid) == true;
    public bool IsUserSpectator() => IsSpectator(userModel.user.uid);
    public bool IsUserPlayer() => !IsUserSpectator();

    public int GetPositionOfPlayer(string? uid) =>
        players == null || uid == null ? -1 : Array.FindIndex(players, player => player?.uid == uid);

    /// <summary>Does nothing if the player doesn't sit here.</summary>
    public void SetChips(string? uid, long chips)
    {
        int seat = GetPositionOfPlayer(uid);
        if (seat >= 0) players![seat]!.chips = chips;
    }

    public int GetPositionOfJoinedFriend() => GetPositionOfPlayer(joinedFriendUid);

    /// <summary>The player at a seat. A number above 3 is the user id of a spectator.</summary>
    public User? GetUserFromPosition(long position) => position switch
    {
        < 0 => null,
        < Seats => players?[position],
        _ => spectators?.Find(user => user.uid == Text(position))
    };

    public bool AddSpectator(User? user)
    {
        if (spectators == null || user is null || spectators.Contains(user)) return false;
        user.IsSpectator = true;
        spectators.Add(user);
        return true;
    }

    public bool RemoveSpectator(User? user)
    {
        if (spectators == null || user is null || !spectators.Remove(user)) return false;
        user.IsSpectator = false;
        return true;
    }

    public void RemoveSpectator(long userId)
    {
        int place = spectators?.FindLastIndex(user => user.uid == Text(userId)) ?? -1;
        if (place >= 0) spectators!.RemoveAt(place);
    }

    public GameType GetGameType()
    {
        if (Room != null) return Room.gameType;
        logger.I("Room was null when GetGameType was requested.");
        return GameType.Quellin;
    }

    /// <summary>True if the trump is dealt with the cards, and there are neither bids nor a kitty.</summary>
    public bool IsPlain => GetGameType().IsPlain();

    public RoomType GetRoomType() => Room?.roomType ?? default;

    public void RoundReset()
    {
        turnID = 1;
        currentTrump = Suits.NONE;
        currentRankRule = currentBidRankRule = RankRule.NOT_SELECTED;
        currentBidWinnerPosition = -1;
        currentHighestBidAmount = 0;
        DiscardedKittyCards.Clear();
    }

    public void GameReset()
    {
        RoundReset();
        round = lastThrownCard = 0;
        initialHand = initialKittyCards = null;
        dealerPosition = -1;
        isGameInProgress = false;
        ResetLastPlayedCards();
        roundResultHistory?.Clear();
        startType = GameStartType.REMATCH;
        startTypeHTrack = GameStartTypeHTrack.Rematch;
    }

    /// <summary>Called when the player leaves the table. He stays in the room.</summary>
    public void Reset()
    {
        GameReset();
        ownSeat = 0;
        watchedSeat = -1;
        players = null;
        spectators = null;
        ForgetChat();
        isTablePrivate = isTableMuted = isTableFastPlay = false;
        betAmount = punishmentAmount = 0;
        gifts = null;
        giftBuyers = null;
        joinedFriendUid = null;
        maxGameLimit = minGameLimit = gameId = 0;
        startType = GameStartType.PLAY_NOW_LOBBY;
        startTypeHTrack = GameStartTypeHTrack.PlayNow;
    }

    public void ResetLastPlayedCards() => Array.Clear(last4Cards);

    public void ResetRoom() => RoomId = 0;

    static string Text(long id) => id.ToString(CultureInfo.InvariantCulture);
}
