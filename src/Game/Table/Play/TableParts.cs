using Quellin.Framework;

namespace Quellin.Game;

/// <summary>The views of a table and the services that animate them. Each table has its own set.</summary>
public sealed record TableParts(GameModel Game, ActionQueueManager Steps, IAudioManager Audio, LoadingWidgetService Loading,
    PopupManager Popups, GameScreenPopupToggleSignal PopupToggle, PlayerViewManager Seats, DealerToken DealerToken, TableCards Cards,
    HeaderController Header, BidPanel BidPanel, SoloBidPanel SoloBidPanel, TrumpPanel TrumpPanel, RankRulePanel RankRulePanel,
    TrumpAndRankRulePanel TrumpAndRankRulePanel, RoundResultController RoundResult, GameResultController GameResult,
    FastGameEndController FastGameEnd, ChallengePanel ChallengePanel, InactivePopup InactivePopup, SettingsModel Settings);
