using Quellin.Protocol;
using static Quellin.Protocol.GetCashItemsInfoResponse;

namespace Quellin.Server;

/// <summary>Sells the items that are paid with cash, and tells players which ones they own.</summary>
sealed class CashShop(Loop loop)
{
    const int NewForDays = 7;

    public void Register(Routes routes)
    {
        routes.On<GetCashItemsInfoRequest>((person, _) => Describe(person));
        routes.On<BuyEmojiSetRequest>(Buy);
        routes.On<BuyTableColorRequest>(Buy);
        routes.On<BuyRemainingCardsRequest>(Buy);
        routes.On<SelectTableColorRequest>(Select);
        routes.TestCommand("cash", words => SetCash(words.Person(0), words.Number(1)));
        routes.TestCommand("lend", words => Lend(words.Person(0), words.Number(1), words.Number(2)));
    }

    public void Describe(Person person) => person.Send(new GetCashItemsInfoResponse
    {
        CashItems = new()
        {
            Emojis = [.. CashItem.Of(CashItemKind.EmojiSet).Select(set => Print(set, person.Account.OwnedItems))],
            TableColors = [.. CashItem.Of(CashItemKind.TableColor).Select(Print)],
            RemainingCards = [.. CashItem.Of(CashItemKind.RemainingCards).Select(PrintPlan)],
        },
        UserCashItems = OwnedBy(person.Account.OwnedItems),
    });

    void Buy(Person person, BuyEmojiSetRequest request)
    {
        if (Sell(person, request, CashItemKind.EmojiSet, request.SetId) is { } seconds)
            person.Send(new BuyEmojiSetResponse { EmojiSetId = request.SetId, RemainingSeconds = seconds, RemainingCash = CashOf(person) });
    }

    void Buy(Person person, BuyTableColorRequest request)
    {
        if (Sell(person, request, CashItemKind.TableColor, request.TableColorId) is { } seconds)
            person.Send(new BuyTableColorResponse
            {
                Id = request.TableColorId,
                RemainingSeconds = seconds,
                RemainingCash = CashOf(person)
            });
    }

    /// <summary>Unlike other items, a plan can be bought while another one is still running.</summary>
    void Buy(Person person, BuyRemainingCardsRequest request)
    {
        if (Find(CashItemKind.RemainingCards, request.RemainingCardId) is not { } plan)
        {
            person.Refuse(request.Command, Refusal.InvalidArgument);
            return;
        }
        var owned = person.Account.OwnedItems;
        bool isFree = plan.Id == CashItem.MainPlan && !owned.HasUsedFreePlan;
        if (!Pay(person, request, plan, isFree ? 0 : plan.Price)) return;
        if (isFree) owned.HasUsedFreePlan = true;
        person.Send(new BuyRemainingCardsResponse
        {
            RemainingCash = CashOf(person),
            RemainingSeconds = owned.SecondsLeft(plan, loop.Now),
            RemainingCards = person.Table?.CardsLeft(person) ?? [],
        });
        if (isFree) Describe(person); // The response can't tell that the plan isn't free any more.
    }

    /// <summary>Only checks the choice, which is stored with the player's settings.</summary>
    void Select(Person person, SelectTableColorRequest request)
    {
        var color = CashItem.Find(request.TableColorId);
        if (color is not { Kind: CashItemKind.TableColor }) person.Refuse(request.Command, Refusal.InvalidArgument);
        else if (color.Id != CashItem.DefaultColor && person.Account.OwnedItems.SecondsLeft(color, loop.Now) == 0)
        {
            person.Refuse(request.Command, Refusal.TableColorNotOwned);
            Describe(person);
        }
        else person.Send(new SelectTableColorResponse { NewColorId = color.Id });
    }

    /// <returns>The player's remaining seconds of the item; null if the purchase was refused.</returns>
    int? Sell(Person person, Request request, CashItemKind kind, int id)
    {
        var item = Find(kind, id);
        if (item is null or { Id: CashItem.DefaultColor })
        {
            person.Refuse(request.Command, Refusal.InvalidArgument);
            return null;
        }
        var owned = person.Account.OwnedItems;
        int seconds = owned.SecondsLeft(item, loop.Now);
        if (seconds > 0) return seconds; // A repeated request costs nothing.
        return Pay(person, request, item, item.Price) ? owned.SecondsLeft(item, loop.Now) : null;
    }

    bool Pay(Person person, Request request, CashItem item, int price)
    {
        if (person.Account.Cash < price)
        {
            person.Refuse(request.Command, Refusal.TooLittleCash);
            return false;
        }
        person.Account.OwnedItems.Add(item, item.Days, loop.Now);
        person.Account.Cash -= price;
        return true;
    }

    static void SetCash(Person person, int cash)
    {
        person.Account.Cash = cash;
        person.TellBalance();
    }

    void Lend(Person person, int id, int seconds)
    {
        var item = CashItem.Find(id) ?? throw new ArgumentException($"There is no item {id}.");
        person.Account.OwnedItems.Set(item, seconds, loop.Now);
        Describe(person);
    }

    UserCashItemsPrint OwnedBy(OwnedItems owned)
    {
        return new()
        {
            Emojis =
            [
                .. Running(owned, CashItemKind.EmojiSet)
                    .Select(set => new UserEmojiSetPrint { Id = set.Id, RemainingSeconds = set.Seconds })
            ],
            FreeEmojiSets = [CashItem.FreeEmojiSet],
            UserTableColors =
            [
                .. Running(owned, CashItemKind.TableColor)
                    .Select(color => new UserTableColorPrint { Id = color.Id, RemainingSeconds = color.Seconds })
            ],
            UserRemainingCards = new()
            {
                RemainingSeconds = owned.SecondsLeft(CashItem.MainPlan, loop.Now),
                IsMainFree = !owned.HasUsedFreePlan
            },
            userHadBoughtRemainingCards = owned.Ends.ContainsKey(CashItem.MainPlan) ? 1 : 0,
        };
    }

    IEnumerable<(int Id, int Seconds)> Running(OwnedItems owned, CashItemKind kind) =>
        CashItem.Of(kind).Select(item => (item.Id, Seconds: owned.SecondsLeft(item, loop.Now))).Where(item => item.Seconds > 0);

    EmojiSetPrint Print(CashItem set, OwnedItems owned)
    {
        bool isNew = set.Id == CashItem.NewEmojiSet && !owned.HasHad(set);
        return new()
        {
            Id = set.Id,
            Price = set.Price,
            TimeDays = set.Days,
            SortOrder = set.Id,
            DisplayNewUntilDate = isNew ? (int)loop.Now.AddDays(NewForDays).ToUnixTimeSeconds() : 0,
            Emojis = set.Emojis,
        };
    }

    static TableColorPrint Print(CashItem color) => new()
    {
        Id = color.Id,
        Price = color.Price,
        TimeDays = color.Days,
        SortOrder = color.Id,
        PropertiesPrint = new() { Color = color.Color },
        IsDefault = color.Id == CashItem.DefaultColor,
    };

    static RemainingCardsPrint PrintPlan(CashItem plan) =>
        new() { Id = plan.Id, Price = plan.Price, Days = plan.Days, Order = plan.Id, isMain = plan.Id == CashItem.MainPlan ? 1 : 0 };

    static CashItem? Find(CashItemKind kind, int id) => CashItem.Of(kind).FirstOrDefault(item => item.Id == id);

    static int CashOf(Person person) => (int)Math.Min(person.Account.Cash, int.MaxValue);
}
