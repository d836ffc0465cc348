using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Applies a new hand. With the first one of a game everybody pays his bet.</summary>
public sealed class UpdatedUserHandResponseCommand(UpdatedUserHandResponse response, GameModel game, UserModel userModel,
    UpdatedUserHandSignal updated) : TableCommand<UpdatedUserHandResponse>(response, updated)
{
    protected override void Update(UpdatedUserHandResponse response)
    {
        game.StartRound(response);
        if (response.round != 1) return;
        foreach (var player in game.players?.OfType<User>() ?? []) player.chips -= game.betAmount;
        if (game.IsUserPlayer()) userModel.user.chips -= game.betAmount;
    }
}

public sealed class TurnResultResponseCommand(TurnResultResponse response, GameModel game, TurnResultSignal updated) :
    TableCommand<TurnResultResponse>(response, updated)
{
    protected override void Update(TurnResultResponse response) => game.AddTrick(response.position);
}

public sealed class RoundResultResponseCommand(RoundResultResponse response, GameModel game, RoundResultSignal updated) :
    TableCommand<RoundResultResponse>(response, updated)
{
    protected override void Update(RoundResultResponse response) => game.EndRound(response.result);
}

/// <summary>Replaces the state of the whole table with the server's.</summary>
public sealed class GameDataUpdateResponseCommand(GameDataUpdateResponse response, GameModel game, ThrottleService throttle,
    GameDataUpdateSignal updated) : TableCommand<GameDataUpdateResponse>(response, updated)
{
    protected override void Update(GameDataUpdateResponse response)
    {
        // allows the player to play a card again at once if the last one got lost
        throttle.ResponseReceived(ProtocolConstants.throwCardCommand);
        if (response.gameData is { } data) game.Load(data);
    }
}
