using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>The layers of a stage, from back to front.</summary>
public sealed class Layers(Node root)
{
    public Layers(Stage stage) : this(stage.Root) { }

    public Node Scenes { get; } = Add(root, nameof(Scenes));

    /// <summary>Popups. Some of them stay open when the scene changes.</summary>
    public Node TopCanvas { get; } = Add(root, nameof(TopCanvas));

    /// <summary>Messages that are visible in front of popups.</summary>
    public Node Banners { get; } = Add(root, nameof(Banners));

    /// <summary>Covers the game while it waits or the scene changes.</summary>
    public Node Waiting { get; } = Add(root, nameof(Waiting));

    /// <summary>Content that the game waits for, such as the store's window or a video. It handles Escape itself.</summary>
    public Node Foreground { get; } = Add(root, nameof(Foreground));

    /// <summary>Something in the upper layers blocks the scene and its popups.</summary>
    public bool AreCovered => Waiting.Children.Concat(Foreground.Children).Any(node => node is { Awake: true, Modal: true });

    static Node Add(Node root, string name) => root.Add(new Node { Name = name }, Place.All());
}
