using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Also notifies the views when the table couldn't be created, because they wait for the response.</summary>
public sealed class CreateTableResponseCommand(CreateTableSignal answered) : Command
{
    public override void Execute() => answered.Dispatch();
}
