/*
 * Holds today's video placements and totals from the login response, decides whether a place may
 * show a video, and plays it. Init fills the table that the checks and Show read by place. Show
 * checks the limits, asks the player for the video and reports the result to its callback. A
 * finished video is counted in the same data objects that GetPlacementData hands out, so popups
 * see new numbers without asking again.
 */
using System.Globalization;
using Quellin.Framework;
using static Quellin.Game.HttpLoginAdsModel;

namespace Quellin.Game;

public sealed class EngineAdsService(IKeltraLogger logger, HalvexModel halvex, IHTrackManager tracking, LoadingWidgetService loading,
    VideoPlayer player) :
    IAdsService
{
    const float LongestWait = 5; // seconds

    /// <summary>
    /// Has entries just for the places that the login response contained. For the others the data
    /// is null and the name is empty.
    /// </summary>
    readonly Dictionary<PlacementId, AdsPlacementData> placements = [];
    AdsCompletedData total = new() { completed = true };

    public bool IsCompleted => total.completed;

    public void Start(bool consent)
    {
        player.Start();
        logger.I($"Rewarded videos are ready, consent: {consent}");
    }

    public void Init(HttpLoginAdsModel? model)
    {
        placements.Clear();
        // Counts as completed until the server sends totals, so without them CheckLimit refuses
        // all places, while CheckPlacementLimit can still allow one.
        total = new() { completed = true };
        if (model?.placement_data is not { } data) return;
        Add(PlacementId.LobbyButton, data.lobby);
        Add(PlacementId.BuyCoins, data.buycoins);
        Add(PlacementId.DailyBonus, data.dailybonus);
        Add(PlacementId.InboxButton, data.inbox);
        Add(PlacementId.SuggestionPopup, data.popup);
        Add(PlacementId.SuggestionProgress, data.progress);
        Add(PlacementId.SpecialRoom, data.rooms);
        if (model.completed_data is { } completed) total = completed;
        logger.I("Rewarded videos are initialised.");
    }

    public bool CheckPlacementLimit(PlacementId id)
    {
        string name = GetPlacementId(id);
        var state = player.StateOf(name);
        logger.I($"****** ADS IsPlacementAvailable: {name} -> {state}");
        // Waiting and NoFill pass here, so a place can be offered before its video is ready.
        // CheckState is the stricter test.
        return state is not (PlacementState.NotAvailable or PlacementState.Disabled) && GetPlacementData(id) is { show: true, left: > 0 };
    }

    public bool CheckLimit(PlacementId id) => CheckPlacementLimit(id) && !IsCompleted;

    public bool CheckState(PlacementId id)
    {
        string name = GetPlacementId(id);
        bool isReady = player.StateOf(name) == PlacementState.Ready;
        logger.I($"****** ADS IsReady: {name} -> {isReady}");
        return isReady;
    }

    public void Show(PlacementId id, bool ignoreLimit, Action<ShowResult, PlacementState>? callback)
    {
        // The new GUID is shared by the tracking events of this one call, which ties click, start
        // and completion together.
        string name = GetPlacementId(id), show = Guid.NewGuid().ToString();
        Track("click_button");
        // Ignoring the limit skips just the total of all places. The place itself must still have
        // views left.
        bool isAllowed = ignoreLimit ? CheckPlacementLimit(id) : CheckLimit(id);
        if (!isAllowed || !CheckState(id))
        {
            int left = GetPlacementData(id)?.left ?? 0;
            logger.D($"No video at {id}. Allowed: {isAllowed}, all seen: {IsCompleted}, {left} left there.");
            // If the limits allow a video, the player's state tells why none came, and EngineAds
            // picks its message by it. A refusal by the limits is reported as Ready, which leads
            // to the general error message there.
            callback?.Invoke(ShowResult.Failed, isAllowed ? player.StateOf(name) : PlacementState.Ready);
            return;
        }
        var wait = loading.ShowCanvas(LongestWait, delay: 0.5f);
        string viewer = string.Create(CultureInfo.InvariantCulture, $"{halvex.Hvid}|{name}");
        // The entry must exist, because both checks above fail without data. NextReward is read
        // before the view is counted: with rewards 10, 20, 30 and claim 1, this video pays 20.
        player.Show(name, viewer, placements[id].NextReward, onStart: wait.Hide, End);
        Track("ad_start");

        void End(ShowResult result)
        {
            // Also covers a video that ended without having started, when onStart hasn't hidden
            // the widget.
            wait.Hide();
            if (result == ShowResult.Finished)
            {
                Track("ad_watch_complete");
                // Comes before the callback, whose receivers read left and claim to decide what to
                // offer next.
                Count(id);
            }
            callback?.Invoke(result, player.StateOf(name));
        }

        void Track(string phylum) => tracking.LogAdsReward(new(phylum, name, show));
    }

    public string GetPlacementId(PlacementId id) => GetPlacementData(id)?.name ?? "";

    public AdsPlacementData? GetPlacementData(PlacementId id) => placements.GetValueOrDefault(id);

    public void InitInboxPlacement(InboxMessageDataModel message)
    {
        // Changes an existing inbox entry in place. If the login response had none, the message
        // has no effect.
        if (GetPlacementData(PlacementId.InboxButton) is not { } inbox || message.parameters is not { } offer) return;
        inbox.claim = offer.claimed;
        inbox.limit = Read(offer.limit);
        inbox.reward = Read(offer.coins);
        // Without a list, NextReward falls back to the single reward set above.
        inbox.rewards = null;
        // A limit of "5" with 2 claimed leaves 3. The limit must have been set before.
        inbox.left = inbox.limit - inbox.claim;
        inbox.show = true;
    }

    void Add(PlacementId id, AdsPlacementData? data)
    {
        if (data != null) placements.Add(id, data);
    }

    // Changes the shared data object, so that everybody who holds it sees the new count.
    void Count(PlacementId id)
    {
        if (GetPlacementData(id) is not { } place) return;
        place.left--;
        place.claim++;
        total.View();
    }

    /// <summary>
    /// Null or unreadable text gives 0, and a limit of 0 leaves no views.
    /// </summary>
    static int Read(string? number) => int.TryParse(number, CultureInfo.InvariantCulture, out int value) ? value : 0;
}
