using Quellin.Framework;

namespace Quellin.Game;

/// <summary>All that lies on a table, and what moves it. Each table takes a set of its own.</summary>
public sealed record TableParts(GameModel Game, ActionQueueManager Steps, IAudioManager Audio, LoadingWidgetService Loading, PopupManager Popups,
    GameScreenPopupToggleSignal PopupToggle, PlayerViewManager Seats, DealerToken DealerToken, TableCards Cards, HeaderController Header,
    BidPanel BidPanel, SoloBidPanel SoloBidPanel, TrumpPanel TrumpPanel, RankRulePanel RankRulePanel, TrumpAndRankRulePanel TrumpAndRankRulePanel,
    RoundResultController RoundResult, GameResultController GameResult, FastGameEndController FastGameEnd,
    ChallengePanel ChallengePanel, InactivePopup InactivePopup, SettingsModel Settings);
