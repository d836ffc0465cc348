/*
 * Answers requests with empty lists, refusals or nothing, without changing any state of the
 * player. One Answer takes the requests by their type and sends through the person, the other
 * takes the names of HTTP calls and returns the JSON. False or null tells the caller that the
 * request is not handled here, so a new case must not return null as its answer.
 */
using System.Text.Json.Nodes;
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>The smallest valid answers to what the server doesn't offer yet, so that no client waits for one.</summary>
static class Later
{
    /// <summary>False: the request is none of these.</summary>
    public static bool Answer(Person person, Request request)
    {
        // Each case that breaks out of the switch reaches the true at the end; only the default
        // leaves with false.
        switch (request)
        {
            case InviteListRequest: person.Send(new InviteListResponse { Friends = [], NonFriends = [] }); break;
            case OnlineFriendsStatusRequest: person.Send(new OnlineFriendsStatusResponse { friends = [] }); break;
            case AcceptInvitationRequest: person.Refuse(request.Command, Refusal.TableClosed); break;
            case UserProfileRequest profile: person.Send(ProfileOf(profile.uid)); break;
            case GetCashItemsInfoRequest: person.Send(NothingToBuy()); break;
            case BuyEmojiSetRequest or BuyTableColorRequest or SelectTableColorRequest or BuyRemainingCardsRequest or BuyFeaturesRequest
                or JoinTreasureHuntRequest or JoinStepRequest or ReadyToPlayRequest or BuyLivesRequest or TreasureHuntChestEndRequest:
                person.Refuse(request.Command, Refusal.Other);
                break;
            // These get no response at all, but count as handled.
            case LeaveSearchOpponentRequest or InviteUserRequest or BlockUserRequest or AddFriendRequest or AddFriendRespondRequest or RemoveFriendRequest
                or ChatRequest or SendGiftRequest or SendEmojiRequest:
                break;
            default: return false;
        }
        return true;
    }

    /// <summary>The same for the names of HTTP calls. Nothing: the name is none of these.</summary>
    public static JsonNode? Answer(string name) => name switch
    {
        "installed_friends" or "not_installed_friends" or "get_special_offer" => new JsonArray(),
        "message_box_count" => 0,
        "message_box" => JsonNode.Parse("""{"messages":{"data":[]},"notifications":{"data":[]}}"""),
        "gifts" => JsonNode.Parse("""{"version":"0","categories":[],"gifts":[]}"""),
        _ => null,
    };

    /// <summary>
    /// The profile carries the id that was asked for, whether or not there is such a player, and
    /// new statistics objects instead of null.
    /// </summary>
    static UserProfileResponse ProfileOf(long user) =>
        new() { User = new() { UserId = user }, totalStats = new(), teamStats = new(), soloStats = new() };

    /// <summary>
    /// The first part is what is on sale, the second what the player owns; both hold empty lists
    /// rather than null.
    /// </summary>
    static GetCashItemsInfoResponse NothingToBuy() => new()
    {
        CashItems = new() { Emojis = [], TableColors = [], RemainingCards = [] },
        UserCashItems = new() { Emojis = [], FreeEmojiSets = [], UserTableColors = [], UserRemainingCards = new() },
    };
}
