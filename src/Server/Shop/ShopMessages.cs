using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>Messages of the inbox that lead to the shop or sell something themselves.</summary>
sealed class ShopMessages(Loop loop, GameMessages messages, Tables tables, CashShop cashShop)
{
    const string Claimed = "feature_items_claimed";
    const string ExtraChips = "buy_item_chips", ExtraCash = "buy_item_cash", ExtrasClaimed = "buy_item_chips_claimed";
    const int Days = 7, CardsDays = 3, CashPrice = 50, ChipPrice = 5_000;

    int nextCampaign;

    public void Register(Routes routes)
    {
        messages.AddKind("buycoins", BuyCoins);
        messages.AddKind("subscribe", Subscribe);
        messages.AddKind("buynow", BuyNow);
        messages.AddKind("buyfeatures", () => BuyFeatures(1 + nextCampaign++ % 2));
        routes.On<BuyFeaturesRequest>(Sell);
        routes.OnLogin((call, _) => SendIfPoor(call.Person));
        tables.GameEnded += outcome => SendForLevel(outcome.Person);
    }

    /// <summary>Adds what an inbox message promises on top of this product, wherever it was bought, and removes the message.</summary>
    public static void AddExtras(Person person, string product)
    {
        var conversations = person.Account.Mailbox.Conversations;
        var promise = conversations.Find(conversation => conversation.Last.Extras?.Parameters is { } offer
            && (string?)offer["buy_item_android"] == product && !(bool)offer[ExtrasClaimed]!);
        if (promise is null) return;
        var extras = promise.Last.Extras!.Parameters!;
        person.Account.Chips += int.Parse((string)extras[ExtraChips]!);
        person.Account.Cash += int.Parse((string)extras[ExtraCash]!);
        conversations.Remove(promise);
        Inbox.TellUnread(person);
    }

    static (string, Extras) BuyCoins() => ("Running low on coins?\nThere are more in the shop.", new() { Button = "buycoins" });

    static (string, Extras) Subscribe() =>
        ("See the cards still in play!\nThis works at every table except in practice games.", new() { Button = "subscribe" });

    static (string, Extras) BuyNow() => ("55,000 coins and a bonus!\nYou also get 5,000 coins and 20 cash.", new()
    {
        Parameters = new() { ["buy_item_android"] = "coins_2", [ExtraChips] = "5000", [ExtraCash] = "20", [ExtrasClaimed] = false }
    });

    static (string, Extras) BuyFeatures(int campaign) => campaign == 1
        ? ("Cat emoji for your chat!\nThey come with a plum table, both for a week.", Offer(campaign, "feature_cash_price", CashPrice))
        : ("See the cards still in play!\nFor three days, at every table except in practice games.", Offer(campaign, "feature_chip_price", ChipPrice));

    static Extras Offer(int campaign, string currency, int price) =>
        new() { Button = "buyfeatures", Campaign = campaign, Parameters = new() { [currency] = price, [Claimed] = 0 } };

    void SendIfPoor(Person person)
    {
        bool isPoor = person.Account.Balance < Room.All.Min(room => room.Bet);
        if (isPoor && !Holds(person, "buycoins")) Send(person, BuyCoins());
    }

    void SendForLevel(Person person)
    {
        var account = person.Account;
        while (account.MessageLevel < account.Level)
        {
            switch (++account.MessageLevel)
            {
                case 2:
                    Send(person, Subscribe());
                    Send(person, BuyNow());
                    break;
                case 3: Send(person, BuyFeatures(1)); break;
                case 4: Send(person, BuyFeatures(2)); break;
            }
        }
    }

    void Send(Person person, (string Text, Extras Extras) message) => messages.Send(person, message.Text, message.Extras);

    static bool Holds(Person person, string button) => MessagesOf(person.Account).Any(message => message.Extras!.Button == button);

    static IEnumerable<Message> MessagesOf(Account account) =>
        account.Mailbox.Conversations.Select(conversation => conversation.Last).Where(message => message.Extras is not null);

    void Sell(Person person, BuyFeaturesRequest request)
    {
        var sold = MessagesOf(person.Account).FirstOrDefault(message =>
            message.Id == request.MessageId && message.Extras is { Button: "buyfeatures", Campaign: > 0 });
        var offer = sold?.Extras?.Campaign == request.CampaignId ? sold.Extras.Parameters : null;
        if (Refuses(person, offer) is not Refusal.None and var why)
        {
            person.Refuse(request.Command, why);
            return;
        }
        offer![Claimed] = 1;
        person.Account.Cash -= PriceIn(offer, "feature_cash_price");
        person.Account.Chips -= PriceIn(offer, "feature_chip_price");
        if (request.CampaignId == 1)
        {
            Lend(person, 2, Days);
            Lend(person, 9, Days);
        }
        else Lend(person, CashItem.MainPlan, CardsDays);
        person.Send(new BuyFeaturesResponse { Coins = person.Account.Balance, Cash = person.Account.Cash });
        person.Table?.BalanceChanged(person);
        cashShop.Describe(person);
    }

    static Refusal Refuses(Person person, JsonObject? offer) =>
        offer is null ? Refusal.InvalidArgument
        : (int)offer[Claimed]! != 0 ? Refusal.InvalidOperation
        : person.Account.Cash < PriceIn(offer, "feature_cash_price") ? Refusal.TooLittleCash
        : person.Spendable < PriceIn(offer, "feature_chip_price") ? Refusal.TooFewChips
        : Refusal.None;

    static int PriceIn(JsonObject offer, string currency) => (int?)offer[currency] ?? 0;

    void Lend(Person person, int item, int days) => person.Account.OwnedItems.Add(CashItem.Find(item)!, days, loop.Now);
}

sealed partial class Account
{
    /// <summary>The highest level for which the inbox messages were sent.</summary>
    [JsonPropertyName("LetterLevel")] // as in the files of older versions
    public int MessageLevel { get; set; } = 1;
}
