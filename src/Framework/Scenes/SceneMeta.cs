using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>A scene that the director can open.</summary>
/// <param name="Make">Creates the scene each time that it is opened.</param>
/// <param name="IsAdditive">The scene below stays loaded.</param>
public sealed record SceneMeta(string Scene, Func<Node> Make, bool IsAdditive = false);
