namespace Quellin.Server;

/// <summary>A game server on the player's own machine.</summary>
public sealed class LocalServer : IAsyncDisposable
{
    readonly ServerOptions options;
    readonly Store store;
    readonly SavedState state;
    readonly Loop loop;
    readonly Calendar calendar;
    readonly People people;
    readonly Tables tables;
    readonly Routes routes;
    readonly Listener listener;
    readonly Web web;
    readonly NetworkSimulation network = new();
    readonly TestCommands tests;

    LocalServer(ServerOptions options)
    {
        this.options = options;
        store = new(options);
        SharedServer.Withdraw(options.DataFolder); // the address of an earlier server: another program may have its port by now
        state = store.Read() ?? new() { Key = Secrets.New() };
        SigningKey = options.Key ?? state.Key;
        loop = new(options.Time, options.Speed, error => options.Log(error.ToString()));
        calendar = new(loop, state);
        people = new(state.Accounts, state.TokenKey);
        tables = new(loop, people, options);
        routes = new(options.Log);
        Features.Register(routes, loop, calendar, people, tables, state, options, SaveSafely);

        var faults = new HttpFaults(loop, network);
        var sessions = new SocketSessions(people, tables, routes, options);
        listener = new(loop, network, sessions.Receive, sessions.Leave);
        var api = new Api(loop, people, routes, new(loop, listener, routes), options.Log);
        web = new(routes, api, new(SigningKey, options.Time), faults, options.GameFolder ?? options.DataFolder);
        tests = new(loop, calendar, people, tables, routes, sessions, listener, network, faults);
    }

    /// <summary>The address of the HTTP API, which is all that a client needs. It ends with a slash.</summary>
    public string HttpBase => web.Address;

    /// <summary>The port of the game's sockets. Clients learn it when they sign in.</summary>
    public int GamePort => listener.Port;

    /// <summary>What clients sign their HTTP calls with: 32 lower-case hexadecimal digits.</summary>
    public string SigningKey { get; }

    /// <summary>Nothing is queued and nothing is due at this moment.</summary>
    public bool Idle => loop.Idle;

    /// <summary>A test command delays the messages of the sockets.</summary>
    public bool IsLate => network.IsLate;

    /// <summary>HTTP calls that wait, because of a test command, until the clock has moved on.</summary>
    public int HeldCalls => network.HeldCalls;

    /// <summary>
    /// Bytes received and handled, and bytes sent, over all open sockets. When a test's clients count the same numbers, no message is
    /// in transit.
    /// </summary>
    public async Task<(long Received, long Sent)> CountTraffic()
    {
        (long, long) traffic = default;
        await loop.Do(() => traffic = listener.Traffic);
        return traffic;
    }

    /// <summary>Completes when both ports are open.</summary>
    /// <exception cref="IOException">Another server uses the folder, or another program uses the port.</exception>
    public static Task<LocalServer> Start(ServerOptions options) => Task.Run(async () =>
    {
        var server = new LocalServer(options);
        try
        {
            await server.Open();
            return server;
        }
        catch
        {
            await server.DisposeAsync();
            throw;
        }
    });

    /// <summary>The player's table as the rules see it. For tests: look while the server is idle.</summary>
    public Table? TableOf(long user) => people.Find(user)?.Table;

    /// <summary>What the player owns, and how much of his mail is unread. For tests: look while the server is idle.</summary>
    public (long Chips, long Cash, int Unread) AccountOf(long user) =>
        people.Find(user)?.Account is { } account ? (account.Balance, account.Cash, account.Mailbox.Unread) : default;

    /// <summary>What the maker's services have taken, the oldest first.</summary>
    public IReadOnlyList<ReceivedCall> ReadReceived() => ReceivedCalls.Read(options.DataFolder);

    /// <summary>Runs a test command before any later request. Errors go to the log.</summary>
    public void Do(string command)
    {
        if (!options.IsDevelopment) throw new InvalidOperationException("Test commands need development mode.");
        loop.Post(() => tests.Do(command));
    }

    public async ValueTask DisposeAsync()
    {
        await web.DisposeAsync();
        await listener.DisposeAsync();
        await loop.Do(Save);
        await loop.DisposeAsync();
        await store.DisposeAsync();
    }

    async Task Open()
    {
        listener.Start(options.GamePort);
        await web.Start(options.HttpPort);
        loop.Post(RunEverySecond);
    }

    void RunEverySecond()
    {
        loop.Later(1, RunEverySecond);
        calendar.Check();
        foreach (var person in people.All) Bans.LiftEnded(person, loop.Now);
        Save(); // the file is written only if something has changed
    }

    void Save()
    {
        GatherAccounts();
        store.Save(state);
    }

    Task<bool> SaveSafely()
    {
        GatherAccounts();
        return store.SaveSafely(state);
    }

    void GatherAccounts() => state.Accounts = [.. people.All.Select(person => person.Account)];
}
