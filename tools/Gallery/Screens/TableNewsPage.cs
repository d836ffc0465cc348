/*
 * Shows the popup for a new level at a table, closes it with the back button, then shows the popup
 * for inactivity in two forms. Both fixed seats and services come from the base class; Play only
 * adds views and steps.
 */
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Game;

namespace Quellin.Gallery;

/// <summary>A new level; then a computer player replaces a player who is away.</summary>
sealed class TableNewsPage() : TablePage("Table news")
{
    public override float[] Moments => [1.5f, 4, 6];

    protected override IEnumerator<Wait> Play()
    {
        Scene.Add(Get<PlayerViewManager>()).SetupPlayerViews(Model.players, 0, isSpectator: false);
        var inactive = Scene.Add(Get<InactivePopup>());
        yield return Wait.Frame;
        // 25 is one above the level that Seat gives the user.
        LevelUpPopup.CreateAndShow(Get<PopupManager>(), Get<IAudioManager>(), 25);
        yield return Wait.For(2);
        Get<PopupManager>().HandleBackButtonPressed();
        yield return Wait.For(1);
        inactive.Show(InactivePopup.EPopupType.Gameplay);
        yield return Wait.For(1.5);
        // The same popup object is shown twice, so it is dismissed in between, without sending a
        // request.
        inactive.Dismiss(sendRequest: false);
        inactive.Show(InactivePopup.EPopupType.KickedFromGame);
    }
}
