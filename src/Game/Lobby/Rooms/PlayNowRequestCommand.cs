/*
 * Sends a play-now request for the model's current game type and notes a start from the lobby,
 * with the tracking value that the caller gave.
 */
using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class PlayNowRequestCommand(GameStartTypeHTrack start, INetworkService network, GameModel game) : Command
{
    public override void Execute()
    {
        network.Send(new PlayNowRequest(game.GetGameType()));
        game.startType = GameStartType.PLAY_NOW_LOBBY;
        game.startTypeHTrack = start;
    }
}
