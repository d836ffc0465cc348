/*
 * Turns the button of an inbox message into a video button. Prepare must run before the first
 * click, because it creates ads.
 */
using Quellin.Look;

namespace Quellin.Game;

/// <summary>Shows the rewarded videos of an inbox message. The message is deleted after the last one.</summary>
public sealed class WatchBehaviour(AdsTools tools, InboxService inbox) : InboxAbstractBehaviour
{
    EngineAds ads = null!;

    public override void OnButtonClick()
    {
        // Prevents a second click while the video runs. A failure turns the button on again, a
        // success only if the limit allows another video.
        ActionButton.Usable = false;
        ads.Show(OnSuccess, onFail: () => ActionButton.Usable = true, ignoreLimit: true);
    }

    protected override void Prepare()
    {
        ads = new(PlacementId.InboxButton, ActionButton, tools);
        tools.Service.InitInboxPlacement(Model);
        ActionButton.Text = "WATCH";
        ActionButton.Icon = Icon.Video;
        ActionButton.Usable = ads.CheckPlacementLimit();
    }

    void OnSuccess()
    {
        Model.parameters!.claimed++;
        if (ads.CheckPlacementLimit()) ActionButton.Usable = true;
        else
        {
            inbox.DeleteMessage(Model.friend_uid);
            Panel.OnExitButtonPressed();
        }
    }
}
