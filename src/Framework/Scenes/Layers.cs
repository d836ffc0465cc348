using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>What lies above what on a stage, from back to front.</summary>
public sealed class Layers(Node root)
{
    public Layers(Stage stage) : this(stage.Root) { }

    public Node Scenes { get; } = Add(root, nameof(Scenes));

    /// <summary>Popups. They stay when the scene changes.</summary>
    public Node TopCanvas { get; } = Add(root, nameof(TopCanvas));

    /// <summary>Messages that the player can read whatever lies below.</summary>
    public Node Banners { get; } = Add(root, nameof(Banners));

    /// <summary>Covers the game while it waits or changes the scene.</summary>
    public Node Waiting { get; } = Add(root, nameof(Waiting));

    /// <summary>What the player uses while the game waits for it: the store's window, a video. It hears Escape by itself.</summary>
    public Node Foreground { get; } = Add(root, nameof(Foreground));

    /// <summary>Something there keeps the player from the scene and its popups.</summary>
    public bool AreCovered => Waiting.Children.Concat(Foreground.Children).Any(node => node is { Awake: true, Modal: true });

    static Node Add(Node root, string name) => root.Add(new Node { Name = name }, Place.All());
}
