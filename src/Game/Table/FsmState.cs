namespace Quellin.Game;

/// <summary>The state of a table's turn cycle. It decides when the player's own cards can be played.</summary>
public enum FsmState
{
    /// <summary>Between hands, during the bids, and while others choose.</summary>
    GAME_START,
    KITTY_CHOOSE_ME,
    PLAY_TURN_OPPONENT,
    PLAY_TURN_ME,

    /// <summary>The player's card was sent, and the server hasn't answered yet.</summary>
    WAITING_PLAY_RESPONSE,
    PLAY_RECEIVED_FOR_ME,

    /// <summary>The trick is complete.</summary>
    TURN_FINISHED,
    ROUND_FINISHED,
    GAME_FINISHED,

    /// <summary>The kitty is done, but the first trick hasn't begun.</summary>
    WAITING_TURN_START_ME,
    WAITING_TURN_START_OPPONENT
}

public enum FsmEvent
{
    SERVER_UPDATED_USER_HAND,
    SERVER_CHOOSE_KITTY,
    SERVER_COMPLETE_KITTY,
    CLIENT_PLAY,
    SERVER_PLAY_RESPONSE_ME,
    SERVER_NEXT_USER_ME,
    SERVER_NEXT_USER_OPPONENT,
    SERVER_TURN_RESULT,
    SERVER_ROUND_RESULT,
    SERVER_GAME_RESULT
}
