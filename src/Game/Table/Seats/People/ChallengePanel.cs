#pragma warning disable CA1822, CS0067, IDE0060 // its members are filled in next
using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Whom the player can invite to the table. Add it to the scene; it shows itself as a popup.</summary>
public sealed class ChallengePanel(PopupManager popups) : Popup("Invite players", 940, 640)
{
    /// <summary>Waits for the list, which somebody has to ask for.</summary>
    public void Show() => Show(popups);

    public void LoadList(User[]? friends, User[]? users) { }

    public void Close() => Dismiss();
}
