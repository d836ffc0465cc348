
/*
 * Maps command ids to the message classes that may travel under them, with a name for the log and
 * a gameplay flag. A helper builds each entry, chosen by who sends the command: both sides, the
 * game alone or the server alone. Find reads an array made from this table, while the log names
 * are looked up in the table itself and shrink to the bare suffix if the id is unknown or its name
 * is null. The table is filled with Add, so a second entry for the same id throws and the class
 * can't be initialized.
 */
namespace Quellin.Protocol;

public static partial class ProtocolConstants
{
    /// <summary>
    /// Names the last argument of the helpers, whose default is false, so an entry that leaves it
    /// out is not marked as gameplay. The mark belongs to the whole command: a request and its
    /// response share it and can't differ. Nothing derives it from the message class, so a new
    /// entry has to set it on purpose. For example, joinTableCommand and throwCardCommand have it,
    /// while playNowCommand and sitCommand don't. As a constant it has its value before the static
    /// initializers run, so the table can use it wherever it is declared.
    /// </summary>
    const bool Gameplay = true;

    /// <summary>The messages of each command id. Only messages in this list can be read and written.</summary>
    public static IReadOnlyDictionary<int, ProtocolCommand> Commands { get; } = new Dictionary<int, ProtocolCommand>
    {
        { pingCommand, Both<PingRequest, PingResponse>("Ping") },
        { authenticateCommand, Both<LoginRequest, LoginResponse>("Authenticate", Gameplay) },
        { joinRoomCommand, Both<JoinRoomRequest, JoinRoomResponse>("JoinRoom", Gameplay) },
        { leaveRoomCommand, Both<LeaveRoomRequest, LeaveRoomResponse>("LeaveRoom", Gameplay) },
        { tableListCommand, Both<TableListRequest, TableListResponse>("TableList") },
        { joinTableCommand, Both<JoinTableRequest, JoinTableResponse>("JoinTable", Gameplay) },
        { userJoinedTableCommand, Told<UserJoinedTableResponse>("UserJoinedTable", Gameplay) },
        { leaveTableCommand, Both<LeaveTableRequest, LeaveTableResponse>("LeaveTable", Gameplay) },
        { leaveTableNotifyCommand, Told<LeaveTableNotifyResponse>("UserLeftTable", Gameplay) },
        { playNowCommand, Both<PlayNowRequest, PlayNowResponse>("PlayNow") },
        { createTableCommand, Both<CreateTableRequest, CreateTableResponse>("CreateTable") },
        { updatedUserHandCommand, Told<UpdatedUserHandResponse>("UpdatedUserHand", Gameplay) },
        { nextUserCommand, Told<NextUserResponse>("NextUser", Gameplay) },
        { throwCardCommand, Both<ThrowCardRequest, ThrowCardResponse>("ThrowCard", Gameplay) },
        { turnResultCommand, Told<TurnResultResponse>("TurnResult", Gameplay) },
        { roundResultCommand, Told<RoundResultResponse>("RoundResult", Gameplay) },
        { gameResultCommand, Told<GameResultResponse>("GameResult", Gameplay) },
        { nextBidderCommand, Told<NextBidderResponse>("NextBidder", Gameplay) },
        { makeBidCommand, Both<MakeBidRequest, MakeBidResponse>("MakeBid", Gameplay) },
        { lobbyUpdateCommand, Both<LobbyUpdateRequest, LobbyUpdateResponse>("LobbyUpdate") },
        { chooseRankRuleTimerCommand, Told<ChooseRankRuleTimerResponse>("ChooseRankRuleTimer", Gameplay) },
        { chooseRankRuleCommand, Both<ChooseRankRuleRequest, ChooseRankRuleResponse>("ChooseRankRule", Gameplay) },
        { chooseTrumpTimerCommand, Told<ChooseTrumpTimerResponse>("ChooseTrumpTimer", Gameplay) },
        { chooseTrumpCommand, Both<ChooseTrumpRequest, ChooseTrumpResponse>("ChooseTrump", Gameplay) },
        { chooseKittyTimerCommand, Told<ChooseKittyTimerResponse>("ChooseKittyTimer", Gameplay) },
        { chooseKittyCommand, Both<ChooseKittyRequest, ChooseKittyResponse>("ChooseKitty", Gameplay) },
        { chatMessageCommand, Both<ChatRequest, ChatResponse>("ChatMessage") },
        { cheatCommand, Asked<CheatRequest>("Cheat") },
        { inviteListCommand, Both<InviteListRequest, InviteListResponse>("InviteList") },
        { inviteUserCommand, Both<InviteUserRequest, InviteUserResponse>("InviteUser") },
        { acceptInvitationCommand, Asked<AcceptInvitationRequest>("AcceptInvitation") },
        { onlineFriendNotificationCommand, Told<OnlineFriendNotificationResponse>("OnlineFriendNotification") },
        { onlineFriendsStatusCommand, Both<OnlineFriendsStatusRequest, OnlineFriendsStatusResponse>("OnlineFriendsStatus") },
        { userProfileCommand, Both<UserProfileRequest, UserProfileResponse>("UserProfile") },
        { connectionFromAnotherClient, Told<ConnectionFromAnotherClientResponse>("ConnectionFromAnotherClient") },
        { gameDataUpdateCommand, Both<GameDataUpdateRequest, GameDataUpdateResponse>("GameDataUpdate", Gameplay) },
        { sendGiftCommand, Both<SendGiftRequest, SendGiftResponse>(null) },
        { joinFriendCommand, Asked<JoinFriendRequest>("JoinFriend", Gameplay) },
        { sitCommand, Asked<SitRequest>("Sit") },
        { userSettingsCommand, Both<UserSettingsRequest, UserSettingsResponse>("UserSettings") },
        { refreshUserInfoCommand, Told<RefreshUserInfoResponse>("RefreshUserInfo", Gameplay) },
        { blockUserCommand, Both<BlockUserRequest, BlockUserResponse>("BlockUser") },
        { addFriendCommand, Both<AddFriendRequest, AddFriendResponse>("AddFriend") },
        { addFriendRespondCommand, Asked<AddFriendRespondRequest>("AddFriendResponse") },
        { removeFriendCommand, Both<RemoveFriendRequest, RemoveFriendResponse>("RemoveFriend") },
        { completeKittyCommand, Both<CompleteKittyRequest, CompleteKittyResponse>("CompleteKitty", Gameplay) },
        { newFriendInfoCommand, Told<NewFriendInfoResponse>("NewFriendInfo") },
        { gameStartCountdownCommand, Told<GameStartCountdownResponse>("GameStartCountdown", Gameplay) },
        { serverReleaseNotificationCommand, Told<ServerReleaseNotificationResponse>("ServerReleaseNotification") },
        { banNotificationCommand, Told<BanNotificationResponse>("BanNotification") },
        { checkMessageBoxCommand, Told<CheckMessageBoxResponse>("CheckMessageBox") },
        { fastGameEndCommand, Told<FastGameEndResponse>("FastGameEnd", Gameplay) },
        { chooseTrumpAndRankRuleTimerCommand, Told<ChooseTrumpAndRankRuleTimerResponse>("ChooseTrumpAndRankRuleTimer", Gameplay) },
        {
            chooseTrumpAndRankRuleCommand,
            Both<ChooseTrumpAndRankRuleRequest, ChooseTrumpAndRankRuleResponse>("ChooseTrumpAndRankRule", Gameplay)
        },
        { inGameNotificationCommand, Told<InGameNotificationResponse>("InGameNotification") },
        { userBanErrorCommand, Told<UserBanErrorResponse>("UserBanError") },
        { informUserPassiveCommand, Told<InformUserPasiveResponse>("InformUserPassive") },
        { informUserActiveCommand, Both<InformUserActiveRequest, InformUserActiveResponse>("InformUserActive") },
        { updatedUserInfoCommand, Told<UpdatedUserInfoResponse>("UpdatedUserInfo") },
        { JoinPracticeRoomCommand, Asked<JoinPracticeRoomRequest>("JoinPracticeRoom") },
        { ContinuePracticeCommand, Asked<ContinuePracticeRequest>("ContinuePractice") },
        { JoinTreasureHuntCommand, Both<JoinTreasureHuntRequest, JoinTreasureHuntResponse>("JoinTreasureHunt") },
        { JoinStepCommand, Both<JoinStepRequest, JoinStepResponse>("JoinStep") },
        { OpponentsFoundCommand, Told<OpponentsFoundResponse>("OpponentsFound") },
        { LeaveSearchOpponentCommand, Asked<LeaveSearchOpponentRequest>("LeaveSearchOpponent") },
        { ReadyToPlayCommand, Both<ReadyToPlayRequest, ReadyToPlayResponse>("ReadyToPlay") },
        { BuyLivesCommand, Both<BuyLivesRequest, BuyLivesResponse>("BuyLives") },
        { TreasureHuntGameEndStateCommand, Told<TreasureHuntGameEndStateResponse>("TreasureHuntGameEndState") },
        { TreasureHuntEventUpdateCommand, Told<TreasureHuntEventUpdateResponse>("TreasureHuntEventUpdate") },
        {
            NotifyUserLostTreasureHuntProgressCommand,
            Told<NotifyUserLostTreasureHuntProgressResponse>("NotifyUserLostTreasureHuntProgress")
        },
        { TreasureHuntChestEndCommand, Both<TreasureHuntChestEndRequest, TreasureHuntChestEndResponse>("TreasureHuntChestEnd") },
        { BuyFeaturesCommand, Both<BuyFeaturesRequest, BuyFeaturesResponse>("BuyFeatures") },
        { ForbiddenRoomsUpdateCommand, Told<ForbiddenRoomsUpdateResponse>("ForbiddenRoomsUpdate") },
        { getCashItemsInfoCommand, Both<GetCashItemsInfoRequest, GetCashItemsInfoResponse>("GetCashItemsInfo") },
        { buyEmojiSetCommand, Both<BuyEmojiSetRequest, BuyEmojiSetResponse>("BuyEmojiSet") },
        { sendEmojiCommand, Both<SendEmojiRequest, SendEmojiResponse>("SendEmoji") },
        { BuyTableColorCommand, Both<BuyTableColorRequest, BuyTableColorResponse>(null) },
        { SelectTableColorCommand, Both<SelectTableColorRequest, SelectTableColorResponse>(null) },
        { BuyRemainingCardsCommand, Both<BuyRemainingCardsRequest, BuyRemainingCardsResponse>("BuyRemainingCards") },
    };

    /// <summary>Null if no command has this id.</summary>
    internal static ProtocolCommand? Find(byte id) => byId[id];
    /// <summary>
    /// Has a slot for each value of a byte, so Find can index it without a range check: 0 to 255
    /// all lie inside. An id without an entry gets null from GetValueOrDefault, and Find passes
    /// that on. Static initializers run in the order of the text, so this must stay below Commands;
    /// above it, Commands would still be null and the class would fail to initialize. A command
    /// with the id 256 would have an entry and a log name, but Find could not return it.
    /// </summary>
    static readonly ProtocolCommand?[] byId = [.. Enumerable.Range(0, 256).Select(id => Commands.GetValueOrDefault(id))];

    /// <summary>The name of the request in the log.</summary>
    public static string GetRequestName(int commandId) => $"{Commands.GetValueOrDefault(commandId)?.Name}Request";

    /// <summary>The name of the response in the log.</summary>
    public static string GetResponseName(int commandId) => $"{Commands.GetValueOrDefault(commandId)?.Name}Response";

    /// <summary>
    /// Fills both sides of a command; the two helpers below leave the side that isn't sent null, so
    /// code that takes a message class from a ProtocolCommand has to expect null. For example,
    /// pingCommand gets PingRequest and PingResponse, while cheatCommand has no response class and
    /// nextUserCommand no request class. The constraints make the compiler reject a request and a
    /// response in the wrong order. The name goes without the suffix, which GetRequestName and
    /// GetResponseName add: "Ping" becomes "PingRequest". With a null name, as for sendGiftCommand,
    /// the log shows just "Request" or "Response".
    /// </summary>
    static ProtocolCommand Both<TRequest, TResponse>(string? name, bool isGameplay = false)
        where TRequest : Request where TResponse : Response =>
        new(name, isGameplay, new MessageClass<Request, TRequest>(), new MessageClass<Response, TResponse>());

    /// <summary>A command that only the game sends.</summary>
    static ProtocolCommand Asked<T>(string? name, bool isGameplay = false) where T : Request =>
        new(name, isGameplay, new MessageClass<Request, T>(), null);

    /// <summary>A command that only the server sends.</summary>
    static ProtocolCommand Told<T>(string? name, bool isGameplay = false) where T : Response =>
        new(name, isGameplay, null, new MessageClass<Response, T>());
}
