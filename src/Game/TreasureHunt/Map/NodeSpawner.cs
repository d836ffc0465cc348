/*
 * Creates the path's steps, places them on the map and sets their states. Spawn comes first,
 * because the other methods work on the nodes it has made; calling it again destroys those and
 * starts over. Clicks on a node are passed on through NodeClicked with its step.
 */
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>The steps of the path.</summary>
public sealed class NodeSpawner(Node map)
{
    readonly List<TreasureHuntNode> nodes = [];

    public event Action<int>? NodeClicked;

    public IReadOnlyList<TreasureHuntNode> Nodes => nodes;

    /// <summary>False while the steps are disabled, because the server hasn't answered yet.</summary>
    public bool Usable
    {
        set
        {
            // Reaches only the present nodes, not those of a later Spawn.
            foreach (var node in nodes) node.Usable = value;
        }
    }

    public void Spawn(int count)
    {
        foreach (var node in nodes) node.Destroy();
        nodes.Clear();
        for (int number = 1; number <= count; number++)
        {
            var node = new TreasureHuntNode(number);
            // With 10 steps the last one lies at 0.9, which leaves 1 to the grand prize.
            float share = (number - 1) / (float)count;
            map.Add(node, size => node.OnPath(size, share));
            node.OnClick += step => NodeClicked?.Invoke(step);
            nodes.Add(node);
        }
    }

    /// <param name="step">0 if the player hasn't started a run.</param>
    public void ActivateStepImmediate(int step)
    {
        foreach (var node in nodes)
            node.SetState(node.Number < step ? StepState.Complete : node.Number == step ? StepState.Active : StepState.Normal);
    }

    /// <summary>
    /// Changes this one node only, and returns null if no node has the number.
    /// </summary>
    public Motion? ActivateStep(int step)
    {
        var node = nodes.Find(node => node.Number == step);
        node?.SetState(StepState.Active);
        return node?.Hop();
    }

    /// <summary>
    /// Numbers start at 1, so 0 makes all steps Normal.
    /// </summary>
    public void Reset() => ActivateStepImmediate(0);
}
