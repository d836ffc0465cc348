using Quellin.Engine;

namespace Quellin.Game;

/// <summary>A row at the edge of a screen into which features put their buttons.</summary>
/// <param name="edge">From the edge of the window to the first one.</param>
/// <param name="middle">From the top of the row's parent to the middle of the buttons.</param>
public sealed class SlotRow(float edge, float gap, float middle, bool fromRight = false) : Node
{
    readonly SortedList<int, Node> nodes = [];

    /// <summary>For nodes whose width depends on the window's.</summary>
    public event Action? Resized;

    /// <param name="order">The lowest one stands at the edge. Each number is taken once.</param>
    public T Put<T>(T node, int order) where T : Node
    {
        nodes.Add(order, node);
        Add(node);
        LayOut();
        return node;
    }

    protected override void OnResize()
    {
        Resized?.Invoke();
        LayOut();
    }

    /// <summary>Call it after switching a node on or off, or changing its width. Nodes that are off leave no gap.</summary>
    public void LayOut()
    {
        float next = edge;
        foreach (var node in nodes.Values.Where(node => node.Active))
        {
            float center = next + node.Size.X / 2;
            node.Place = fromRight ? Place.TopRight(center, middle) : Place.TopLeft(center, middle);
            next += node.Size.X + gap;
        }
    }
}
