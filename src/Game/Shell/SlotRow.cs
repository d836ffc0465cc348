using Quellin.Engine;

namespace Quellin.Game;

/// <summary>A row at the edge of a screen to which features add their buttons.</summary>
/// <param name="edge">The distance between the edge of the window and the first button.</param>
/// <param name="middle">The distance between the top of the parent and the middle of the buttons.</param>
public sealed class SlotRow(float edge, float gap, float middle, bool fromRight = false) : Node
{
    readonly SortedList<int, Node> nodes = [];

    /// <summary>For nodes whose width depends on that of the window.</summary>
    public event Action? Resized;

    /// <param name="order">The lowest number is at the edge. Each number can be used once.</param>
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

    /// <summary>Call it after showing or hiding a node, or changing its width. Hidden nodes leave no gap.</summary>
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
