using Quellin.Engine;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The conversation between the player and another one, as a page of the profile.</summary>
public interface IMessagesBetween
{
    Node View { get; }

    void Show(User user);

    /// <summary>Nobody writes across a block.</summary>
    void SetBlocked(bool isBlocked);
}
