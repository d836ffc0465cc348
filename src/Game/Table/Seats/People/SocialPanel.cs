#pragma warning disable CA1822, CS0067, IDE0060 // its members are filled in next
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>The people at the table.</summary>
public sealed class SocialPanel() : SidePanel(430)
{
    public void Show() => Open();
    public void Hide(bool animate) => Close();
}
