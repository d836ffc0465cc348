/*
 * Pairs an enum of the ways into a game with a closed set of text constants for tracking. The
 * constants are objects rather than enum members, so ToString can give the exact text to send.
 * Some of them, such as "sit" and "create", have no counterpart in the enum.
 */
namespace Quellin.Game;

/// <summary>How the player came to the table.</summary>
public enum GameStartType { PLAY_NOW_LOBBY, PLAY_NOW_ROOM, ACCEPT_CHALLENGE, JOIN_FRIEND, REMATCH }

/// <summary>The same values as texts for tracking.</summary>
public sealed class GameStartTypeHTrack
{
    readonly string eventName;

    /// <summary>
    /// Private, so the static properties below hold the only instances.
    /// </summary>
    GameStartTypeHTrack(string eventName) => this.eventName = eventName;

    public static GameStartTypeHTrack PlayNow { get; } = new("play_now");
    public static GameStartTypeHTrack Sit { get; } = new("sit");
    public static GameStartTypeHTrack RoomClick { get; } = new("room_click");
    public static GameStartTypeHTrack Inbox { get; } = new("inbox_play");
    public static GameStartTypeHTrack AcceptChallenge { get; } = new("challenge");
    public static GameStartTypeHTrack JoinFriend { get; } = new("join_friend");
    public static GameStartTypeHTrack Rematch { get; } = new("rematch");
    public static GameStartTypeHTrack Create { get; } = new("create");

    public override string ToString() => eventName;
}
