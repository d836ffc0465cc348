#pragma warning disable CA1822, CS0067, IDE0060 // its members are filled in next
using Quellin.Engine;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>What a table is played for, and by which rules.</summary>
public sealed class TableInfoController : Node
{
    public void Setup(JoinTableResponse joinTableResponse, GameModel gameModel) { }
    public void Open() { }
    public void Close() { }
}
