namespace Quellin.Game;

/// <summary>Whom the game talks to. The key signs each request; the server has the same one.</summary>
public sealed record GameServer(Uri HttpBase, string SigningKey)
{
    /// <summary>Players may bring their accounts from Facebook.</summary>
    public bool HasFacebook { get; init; }

    /// <summary>Without the key: records end in logs.</summary>
    public override string ToString() => HttpBase.ToString();
}
