using System.Text.Json.Nodes;

namespace Quellin.Server;

/// <summary>
/// The smallest valid answers to what the server doesn't offer yet, so that no client waits for one. Each feature deletes its own lines when
/// it registers real answers: the server doesn't start with two answers to one request.
/// </summary>
static class NotYetBuilt
{
    public static void Register(Routes routes) => routes.Http("get_special_offer", _ => new JsonArray()); // Offers
}
