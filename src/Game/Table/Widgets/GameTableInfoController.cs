#pragma warning disable CA1822, CS0067, IDE0060 // its members are filled in next
using Quellin.Engine;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>What stands on the felt in the middle of the table: whom it waits for, or the trump.</summary>
public sealed class GameTableInfoController : Node
{
    public bool CountdownActive { get; private set; }

    public void SetInfoText(string text) { }

    public void StartCountdownText(int seconds) => CountdownActive = true;

    /// <summary>The table waits for players again.</summary>
    public void StopCountdownText() => CountdownActive = false;

    /// <param name="trump">As messages count it.</param>
    public void SetInfoTrump(int trump, RankRule rankRule) { }

    public void Reset() => CountdownActive = false;
}
