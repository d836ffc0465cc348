using System.Text.Json.Nodes;
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>
/// The smallest valid answers to what the server doesn't offer yet, so that no client waits for one. Each feature deletes its own lines when
/// it registers real answers: the server doesn't start with two answers to one request.
/// </summary>
static class NotYetBuilt
{
    public static void Register(Routes routes)
    {
        // Friends, blocks, invitations
        routes.On<InviteListRequest>((person, _) => person.Send(new InviteListResponse { Friends = [], NonFriends = [] }));
        routes.On<OnlineFriendsStatusRequest>((person, _) => person.Send(new OnlineFriendsStatusResponse { friends = [] }));
        Refuse<AcceptInvitationRequest>(routes, Refusal.TableClosed);
        Ignore<InviteUserRequest>(routes);
        Ignore<BlockUserRequest>(routes);
        Ignore<AddFriendRequest>(routes);
        Ignore<AddFriendRespondRequest>(routes);
        Ignore<RemoveFriendRequest>(routes);
        routes.Http("installed_friends", _ => new JsonArray());
        routes.Http("not_installed_friends", _ => new JsonArray());

        // Profiles and reports
        routes.On<UserProfileRequest>((person, profile) => person.Send(BlankProfile(profile.uid)));
        routes.Http("report_user", _ => true);

        // Shop
        Refuse<BuyFeaturesRequest>(routes);

        // Chat, gifts, emojis
        Ignore<ChatRequest>(routes);
        Ignore<SendGiftRequest>(routes);
        Ignore<SendEmojiRequest>(routes);
        routes.Http("gifts", _ => JsonNode.Parse("""{"version":"0","categories":[],"gifts":[]}"""));

        // Offers
        routes.Http("get_special_offer", _ => new JsonArray());

        // Analytics
        routes.Http("adjust_install", _ => true);
    }

    static void Refuse<TRequest>(Routes routes, Refusal why = Refusal.Other) where TRequest : Request =>
        routes.On<TRequest>((person, request) => person.Refuse(request.Command, why));

    static void Ignore<TRequest>(Routes routes) where TRequest : Request => routes.On<TRequest>((_, _) => { });

    static UserProfileResponse BlankProfile(long user) =>
        new() { User = new() { UserId = user }, totalStats = new(), teamStats = new(), soloStats = new() };
}
