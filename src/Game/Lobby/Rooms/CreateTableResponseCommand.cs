using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Also when there is no table: whoever waits for the answer has it.</summary>
public sealed class CreateTableResponseCommand(CreateTableSignal answered) : Command
{
    public override void Execute() => answered.Dispatch();
}
