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
        // Chat, gifts, emojis
        Ignore<ChatRequest>(routes);
        Ignore<SendGiftRequest>(routes);
        Ignore<SendEmojiRequest>(routes);
        routes.Http("gifts", _ => JsonNode.Parse("""{"version":"0","categories":[],"gifts":[]}"""));

        // Offers
        routes.Http("get_special_offer", _ => new JsonArray());

        // Analytics
    }

    static void Ignore<TRequest>(Routes routes) where TRequest : Request => routes.On<TRequest>((_, _) => { });
}
