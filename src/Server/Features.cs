/*
 * Builds the objects behind the server's features and lets them register their handlers with the
 * routes. What several features need, such as the inbox, the messages and the coin gifts, is built
 * once and handed on, so that they work on the same state. The order of the lines therefore
 * follows these dependencies, and a new feature has to come after what it uses.
 */
namespace Quellin.Server;

/// <summary>Every feature of the server, one line for each.</summary>
static class Features
{
    public static void Register(Routes routes, Loop loop, Calendar calendar, People people, Tables tables, SavedState state, ServerOptions options,
        Func<Task<bool>> save)
    {
        new HalvexServices(loop, people, options).Register(routes);
        // Kept in a variable because the treasure hunt below needs the same lobby.
        var lobby = new Lobby(people, tables);
        lobby.Register(routes);
        new AccountCalls(people).Register(routes);
        new Bonuses(loop, calendar, new(options.Seed)).Register(routes);
        new Leaders(people, calendar, tables).Register(routes);
        new FeedbackBox(loop, calendar, options).Register(routes);

        var inbox = new Inbox(loop, calendar, state);
        var messages = new GameMessages(inbox);
        new Videos(loop, calendar, messages, options.Speed).Register(routes); // before the welcome, which shall be the newest message
        messages.Register(routes);
        var coins = new CoinGifts(calendar, people, inbox);
        coins.Register(routes);
        new InboxCalls(calendar, people, inbox, coins).Register(routes);

        RegisterFriends(routes, loop, calendar, people, tables, inbox, messages, coins, options.Seed);
        new Reports(calendar, people, options.DataFolder).Register(routes);
        InvitePage.Register(routes);
        new FacebookGraph(loop, people).Register(routes);

        var cashShop = new CashShop(loop);
        cashShop.Register(routes);
        new ShopMessages(loop, messages, tables, cashShop).Register(routes);
        var store = new StoreDesk(loop, state, save);
        // The desk and the offers need each other. The offers get the desk when they are built,
        // and the desk gets the offers only when it registers, which breaks the circle.
        var offers = new SpecialOffers(store);
        store.Register(routes, offers);
        offers.Register(routes);
        new PaymentScreening(loop, people).Register(routes);
        new TreasureHunt(loop, people, tables, lobby, messages, state).Register(routes);

        new Talk(loop).Register(routes);
        new GiftCounter(loop).Register(routes);
    }

    static void RegisterFriends(Routes routes, Loop loop, Calendar calendar, People people, Tables tables, Inbox inbox,
        GameMessages messages, CoinGifts coins, int seed)
    {
        // Friendships and invitations get the same limit, so their requests count together. With
        // one limit for each, a player could send twice as many.
        var limit = new RateLimit(loop, Friendships.MostRequestsPerMinute);
        var presence = new Presence(loop, people, tables);
        var friendships = new Friendships(calendar, people, presence, limit, inbox, messages, coins);
        presence.Register(routes);
        friendships.Register(routes);
        new Invitations(loop, people, tables, limit, new(seed)).Register(routes);
        new Profiles(calendar, people, tables).Register(routes);
        new FriendTestCommands(loop, people, friendships).Register(routes);
    }
}
