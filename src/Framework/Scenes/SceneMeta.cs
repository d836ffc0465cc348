using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>A scene that the director can open.</summary>
/// <param name="Make">Builds its tree, anew for each opening.</param>
/// <param name="IsAdditive">The scene below stays.</param>
public sealed record SceneMeta(string Scene, Func<Node> Make, bool IsAdditive = false);
