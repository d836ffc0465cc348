/*
 * Sends a join request for the friend whose uid arrives as text, then notes in the game model whom
 * the player joined and how the game began. Text that isn't a number, or is 0, is only logged and
 * leaves the model as it was.
 */
using System.Globalization;
using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Joins a friend at his table.</summary>
public sealed class JoinFriendRequestCommand(string uid, INetworkService network, GameModel game, IKeltraLogger logger) : Command
{
    public override void Execute()
    {
        if (!long.TryParse(uid, CultureInfo.InvariantCulture, out long friend) || friend == 0)
        {
            logger.W($"Failed to parse friend uid {uid}");
            return;
        }
        network.Send(new JoinFriendRequest(friend));
        game.joinedFriendUid = uid;
        game.startType = GameStartType.JOIN_FRIEND;
        game.startTypeHTrack = GameStartTypeHTrack.JoinFriend;
    }
}
