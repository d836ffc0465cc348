using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The server says it right before it ends the connection, so that the player can be told.</summary>
public sealed class ConnectionFromAnotherClientCommand(UserModel userModel) : Command
{
    public override void Execute() => userModel.hasAnotherConnection = true;
}
