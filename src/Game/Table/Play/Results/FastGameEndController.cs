#pragma warning disable CA1822, IDE0060 // its members are filled in next
using Quellin.Engine;
using Quellin.Protocol;

namespace Quellin.Game;

public sealed class FastGameEndController : Node
{
    public void Show(int ownSeat, FastGameEndResponse response, int bidWinner, bool isSpectator, GameModel game) { }
    public void Reset() { }
}
