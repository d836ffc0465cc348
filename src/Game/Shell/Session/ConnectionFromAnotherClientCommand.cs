using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The server sends this message right before it closes the connection, so the reason is stored until then.</summary>
public sealed class ConnectionFromAnotherClientCommand(UserModel userModel) : Command
{
    public override void Execute() => userModel.hasAnotherConnection = true;
}
