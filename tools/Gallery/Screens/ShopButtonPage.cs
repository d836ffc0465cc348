/*
 * Puts one shop button per animation on a dark board and starts them together. A press on a button
 * plays its own animation again.
 */
using Quellin.Engine;
using Quellin.Game;

namespace Quellin.Gallery;

/// <summary>The lobby's way into the shop, with everything that it does to be noticed.</summary>
sealed class ShopButtonPage : ControlPage
{
    readonly Dictionary<LobbyShopButton.Animation, LobbyShopButton> buttons = [];

    public ShopButtonPage() : base("Shop button")
    {
        var board = Desk.Add(new Board("Animations", 900, 220, dark: true), Place.Center());
        // The count is read before the new button is stored, so the first stands at 40, the second
        // at 250. The action looks its button up only when pressed, because the button doesn't
        // exist yet while the action is being made.
        foreach (var animation in Enum.GetValues<LobbyShopButton.Animation>())
            buttons[animation] = board.Put(40 + buttons.Count * 210, 100, new LobbyShopButton(() => buttons[animation].Play(animation)));
    }

    public override float[] Moments => [0.2f, 0.35f, 0.55f, 0.8f];

    protected override void OnStart()
    {
        foreach (var (animation, button) in buttons) button.Play(animation);
    }
}
