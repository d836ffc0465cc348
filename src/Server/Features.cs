namespace Quellin.Server;

/// <summary>Every feature of the server, one line for each.</summary>
static class Features
{
    public static void Register(Routes routes, Loop loop, Calendar calendar, People people, Tables tables, SavedState state, ServerOptions options)
    {
        new HalvexServices(loop, people, options).Register(routes);
        var lobby = new Lobby(people, tables);
        lobby.Register(routes);
        new AccountCalls(people).Register(routes);
        new Bonuses(loop, calendar, new(options.Seed)).Register(routes);
        new Leaders(people, calendar).Register(routes);
        new FeedbackBox(loop, calendar, options).Register(routes);
        new FriendTestCommands(loop, people).Register(routes);

        var inbox = new Inbox(loop, calendar, state);
        var messages = new GameMessages(inbox);
        messages.Register(routes);
        var coins = new CoinGifts(calendar, people, inbox);
        coins.Register(routes);
        new InboxCalls(calendar, people, inbox, coins).Register(routes);

        new ShopCounter(loop).Register(routes);
        new TreasureHunt(loop, people, tables, lobby, messages, state).Register(routes);
        NotYetBuilt.Register(routes);
    }
}
