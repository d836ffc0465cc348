/*
 * Turns the result of each finished game into attribution events. The constructor subscribes
 * OnEnded to the result signal, and that method does all the work. The attribution service filters
 * out repeats, while the preferences remember the first win, which isn't reported itself.
 */
using Quellin.Engine;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Reports a player's first game, second win and third level to the attribution service.</summary>
public sealed class MilestoneTracking
{
    const int CountedLevel = 3;

    readonly IAttributionService attribution;
    readonly GameModel game;
    readonly Preferences preferences;

    public MilestoneTracking(IAttributionService attribution, GameModel game, Preferences preferences, GameResultResponseSignal ended)
    {
        this.attribution = attribution;
        this.game = game;
        this.preferences = preferences;
        ended.Add(OnEnded);
    }

    void OnEnded(GameResultResponse response)
    {
        // Failed responses, practice games and games the user only watches don't count.
        if (!response.isSuccess() || game.IsPractice || !game.IsUserPlayer()) return;
        // Without a result for the user's own position there is nothing to judge.
        if (response.ResultOf(game.MyPosition) is not { } own) return;
        attribution.TrackEvent(AttributionConstants.FIRST_GAME_END, onlyFirstTime: true);
        // Further games at level 3 come here again, and onlyFirstTime drops them.
        if (own.level == CountedLevel) attribution.TrackEvent(AttributionConstants.LEVEL_3_REACH, onlyFirstTime: true);
        if (own.winAmount <= 0) return;
        // The first win finds no key and only sets it. The second finds it and reports SECOND_WIN.
        // Later wins take the same path, but onlyFirstTime skips them.
        if (preferences.Has(AttributionConstants.FIRST_WIN)) attribution.TrackEvent(AttributionConstants.SECOND_WIN, onlyFirstTime: true);
        else preferences.Set(AttributionConstants.FIRST_WIN, 1);
    }
}
