/*
 * Sells gifts at a table, and serves the catalogue and the pictures that the client needs for
 * them. Give first asks Refuses, which makes all the checks, then changes the receiver's gift and
 * the giver's chips and tells the whole table. The catalogue and the login answer carry the same
 * version, from VersionFor.
 */
using System.Reflection;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>Sells gifts for people at a table.</summary>
sealed class GiftCounter(Loop loop)
{
    readonly RateLimit limit = new(loop, 5, seconds: 10);

    public void Register(Routes routes)
    {
        routes.On<SendGiftRequest>(Give);
        routes.Http("gifts", Describe);
        routes.OnLogin((call, login) => login["user"]!["gifts_version"] = VersionFor(call));
        routes.Page("/gifts/{file}", SendPicture);
    }

    void Give(Person person, SendGiftRequest request)
    {
        var why = Refuses(person, request);
        if (why is not Refusal.None)
        {
            person.Refuse(request.Command, why);
            return;
        }
        // Refuses has returned None, so the gift, the table and the receiver exist.
        var gift = GiftItem.Find(request.GiftId)!;
        var table = person.Table!;
        var sender = table.Find(person);
        table.At(request.Receiver)!.Receive(gift, person.Account.Id);
        person.Account.Chips -= gift.Price;
        // A watcher has no seat to show as the sender, so his account id is sent instead.
        long from = sender.IsWatching ? person.Account.Id : sender.Seat;
        var news = new SendGiftResponse { Id = gift.Id, Receiver = request.Receiver, Sender = from, Chips = person.Account.Balance };
        foreach (var occupant in table.Occupants) occupant.Send(news);
        person.TellBalance();
    }

    /// <summary>
    /// Has a side effect: a result of None has taken one from the rate limit, so call it once for
    /// each gift.
    /// </summary>
    Refusal Refuses(Person person, SendGiftRequest request)
    {
        if (person.Table is not { IsPractice: false } table || GiftItem.Find(request.GiftId) is not { } gift) return Refusal.Other;
        if (request.Receiver is < 0 or >= Table.Seats || table.At(request.Receiver) is not { } receiver) return Refusal.Other;
        var sender = table.Find(person);
        if (person.Spendable < gift.Price) return Refusal.TooFewChips;
        bool areSeparated = receiver.Person is { } other && other.IsSeparatedFrom(person);
        // A player may always replace his own gift; only gifts from others need Accepts. A
        // receiver without a person can't have blocked anybody.
        if (areSeparated || sender != receiver && !receiver.Accepts(gift)) return Refusal.Other;
        // Last, so that refused gifts don't count towards the five in ten seconds.
        return limit.Take(person) ? Refusal.None : Refusal.Other;
    }

    JsonObject Describe(HttpCall call) => new()
    {
        ["first_gift"] = GiftItem.First,
        ["image_host"] = $"{call.HttpBase}gifts",
        ["version"] = VersionFor(call),
        ["categories"] = new JsonArray([.. GiftItem.Categories.Select(DescribeCategory)]),
        ["gifts"] = new JsonArray([.. GiftItem.All.Select(Describe)]),
    };

    /// <summary>
    /// The ids start at 1, as GiftItem.Category does: index 0, "Treats", becomes 1. A new category
    /// must go to the end of the list, or the existing gifts change theirs.
    /// </summary>
    static JsonObject DescribeCategory(string name, int index) => new() { ["id"] = index + 1, ["name_en"] = name };

    /// <summary>
    /// The frame numbers must fit the picture file: a permanent gift has 2 rows of 4 frames, 8 in
    /// all, and an ordinary one is a single frame.
    /// </summary>
    static JsonObject Describe(GiftItem gift) => new()
    {
        ["id"] = gift.Id,
        ["name_en"] = gift.Name,
        ["price"] = gift.Price,
        ["permanent"] = gift.IsPermanent ? 1 : 0,
        ["framecount"] = gift.IsPermanent ? 8 : 1,
        ["total_row"] = gift.IsPermanent ? 2 : 1,
        ["total_column"] = gift.IsPermanent ? 4 : 1,
        ["fps"] = 6,
        ["priority"] = gift.Price,
        ["delay"] = 3,
        ["version"] = GiftItem.Version,
        ["category_id"] = gift.Category,
    };

    // Clients keep the catalogue with the address of its pictures, and that has another port after each start.
    static string VersionFor(HttpCall call) => $"{GiftItem.Version}-{new Uri(call.HttpBase).Port}";

    static async Task SendPicture(HttpContext http)
    {
        string file = $"{http.Request.RouteValues["file"]}";
        // The name comes from the address, so only exact file names of gifts reach the lookup, and
        // other embedded resources can't be requested. A gift whose picture isn't embedded gives a
        // null stream and also ends in 404.
        bool isGift = GiftItem.All.Any(gift => gift.File == file);
        await using var picture = isGift ? Assembly.GetExecutingAssembly().GetManifestResourceStream(file) : null;
        if (picture is null)
        {
            http.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }
        http.Response.ContentType = "image/png";
        await picture.CopyToAsync(http.Response.Body);
    }
}

sealed partial class Account
{
    /// <summary>The permanent gift, which the player keeps at every table.</summary>
    public GivenGift? Gift { get; set; }
}
