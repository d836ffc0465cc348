using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>What lies above what on a stage, from back to front.</summary>
public sealed class Layers(Stage stage)
{
    public Node Scenes { get; } = Add(stage, nameof(Scenes));

    /// <summary>Popups and banners. They stay when the scene changes.</summary>
    public Node TopCanvas { get; } = Add(stage, nameof(TopCanvas));

    /// <summary>Lies over all else while the game waits or changes the scene.</summary>
    public Node Waiting { get; } = Add(stage, nameof(Waiting));

    /// <summary>Something there keeps the player from all else.</summary>
    public bool AreCovered => Waiting.Children.Any(node => node is { Awake: true, Modal: true });

    static Node Add(Stage stage, string name) => stage.Root.Add(new Node { Name = name }, Place.All());
}
