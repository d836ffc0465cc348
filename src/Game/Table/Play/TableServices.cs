using Quellin.Framework;
using Quellin.Framework.Tasks;

namespace Quellin.Game;

/// <summary>The server's messages about a table, sent after the models were updated.</summary>
public sealed record TableNews(UpdatedUserHandSignal Hand, NextBidderSignal NextBidder, ServerReturnedBidSignal Bid,
    ChooseTrumpTimerSignal ChooseTrump, ChooseTrumpSignal Trump, ChooseRankRuleTimerSignal ChooseRankRule, ChooseRankRuleSignal RankRule,
    ChooseTrumpAndRankRuleTimerSignal ChooseTrumpAndRankRule, ChooseTrumpAndRankRuleSignal TrumpAndRankRule,
    ChooseKittyTimerSignal ChooseKitty, CompleteKittySignal Kitty, NextUserSignal NextUser, ThrowCardSignal Card, TurnResultSignal Trick,
    RoundResultSignal Round, GameResultSignal Game, FastGameEndSignal FastEnd, GameDataUpdateSignal Update,
    GameStartCountdownSignal Countdown, JoinTableSignal JoinTable, UserJoinedTableSignal UserJoined, LeaveTableNotifySignal UserLeft,
    LeaveTableSignal LeaveTable, LeaveRoomSignal LeaveRoom, UserBecameInactiveSignal Inactive, UpdatedUserInfoSignal UserInfo,
    RefreshUserInfoSignal OwnInfo, UserLeveledUpSignal LevelUp, InviteListSignal InviteList);

/// <summary>The services that the mediator of a table needs, besides <see cref="TableNews"/>.</summary>
public sealed record TableServices(GameModel Game, UserModel User, LobbyModel Lobby, ITaskService Tasks, INetworkService Network,
    KeltraDirector Director, TableGuard Guard, ActionQueueManager Steps, LoadingWidgetService Loading, INotificationService Notifications,
    IKeltraLogger Logger, ApplicationPausedSignal Paused, ApplicationResumedSignal Resumed, BackButtonSignal Back, LoginSuccessSignal Login,
    PlayerBidSignal PlayerBid, MakeBidRequestSignal MakeBid, SitRequestSignal Sit, InviteListRequestSignal AskForInviteList,
    JoinTableResponseSignal JoinAnswer, OnlineFriendsStatusRequestSignal AskForFriends);
