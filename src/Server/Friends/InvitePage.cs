/*
 * Serves a plain text page about the game and adds to each login answer the settings with which
 * the client invites others, including the link to that page.
 */
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;

namespace Quellin.Server;

/// <summary>The invitation for people who don't play yet, and the page to which it leads.</summary>
static class InvitePage
{
    const string About = """
        Quellin

        A card game for four. Somebody who plays it has invited you.
        This game runs on the player's own machine, so this page can be seen only there.
        """;

    public static void Register(Routes routes)
    {
        routes.Page("/about", context => context.Response.WriteAsync(About));
        // The section "game_settings" must already be in the login answer, or this fails. The link
        // is the base address with "about" directly after it, so it has to match the route above.
        routes.OnLogin((call, login) => login["game_settings"]!["invite_friend"] = new JsonObject
        {
            ["link"] = $"{call.HttpBase}about",
            ["show_when_coins_lower_than"] = new JsonArray(0, 0),
            ["show_cooldown_day"] = 0,
            ["show_amount_per_reset"] = 0,
            ["show_cooldown_reset_day"] = 0,
            ["texts"] = new JsonObject { ["subject"] = "Play Quellin with me", ["text"] = "Come and play Quellin with me! It's free." },
        });
    }
}
