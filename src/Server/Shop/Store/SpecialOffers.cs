using System.Text.Json.Nodes;

namespace Quellin.Server;

/// <summary>Cheaper packages, for a player who runs out of chips.</summary>
sealed class SpecialOffers(StoreDesk store)
{
    const int FewChips = 25_000, PerSession = 1, PerDay = 3;

    readonly Dictionary<Person, HashSet<string>> made = []; // since the player's login

    public void Register(Routes routes)
    {
        routes.Http("get_special_offer", call => Make(call.Person));
        routes.OnLogin((call, login) =>
        {
            // Otherwise he has only signed in again for a new day, or returns to his table.
            if (call.Person is { IsConnected: false, Table: null }) made.Remove(call.Person);
            login["game_settings"]!["special_offer"] = new JsonObject { ["view_per_session"] = PerSession, ["view_per_day"] = PerDay };
        });
    }

    public bool WasMade(Person person, string product) => made.TryGetValue(person, out var products) && products.Contains(product);

    JsonArray Make(Person person)
    {
        int count = person.Account.Balance < FewChips ? 3 : 1;
        var offers = StoreProduct.All.Where(product => product.IsOffer).Take(count).ToList();
        made[person] = [.. offers.Select(offer => offer.Name)];
        return new([.. offers.Select(offer => offer.Describe(store.Sale))]);
    }
}
