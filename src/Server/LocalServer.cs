namespace Quellin.Server;

/// <summary>A game server on the player's own machine.</summary>
public sealed class LocalServer : IAsyncDisposable
{
    readonly ServerOptions options;
    readonly Store store;
    readonly Books books;
    readonly Loop loop;
    readonly People people;
    readonly Tables tables;
    readonly Listener listener;
    readonly Web web;
    readonly TestCommands tests;

    LocalServer(ServerOptions options)
    {
        this.options = options;
        store = new(options.DataFolder, options.Log);
        books = store.Read() ?? new() { Key = Secrets.New() };
        SigningKey = options.Key ?? books.Key;
        loop = new(options.Time, options.Speed, error => options.Log(error.ToString()));
        people = new(books.Accounts);
        tables = new(loop, people, options);

        var line = new Line();
        var faults = new Faults(loop, line);
        var reception = new Reception(people, tables, new(people, tables), options);
        listener = new(loop, line, reception.Receive, Reception.Leave);
        var api = new Api(loop, people, new(loop, listener, new(options.Seed)));
        web = new(loop, api, new(loop, people), new(SigningKey, options.Time), faults);
        tests = new(loop, people, tables, reception, listener, line, faults);
    }

    /// <summary>The one address that a client needs. A slash ends it.</summary>
    public string HttpBase => web.Address;

    /// <summary>The port of the game's sockets. Clients learn it when they sign in.</summary>
    public int GamePort => listener.Port;

    /// <summary>What clients sign their HTTP calls with: 32 lower-case hexadecimal digits.</summary>
    public string SigningKey { get; }

    /// <summary>Nothing is queued and nothing is due at this moment.</summary>
    public bool Idle => loop.Idle;

    /// <summary>
    /// Bytes over all sockets that are open: what was heard and dealt with, and what was sent. A test whose clients count the same knows
    /// that nothing is on its way.
    /// </summary>
    public async Task<(long Received, long Sent)> CountTraffic()
    {
        (long, long) traffic = default;
        await loop.Do(() => traffic = listener.Traffic);
        return traffic;
    }

    /// <summary>Returns when both ports listen.</summary>
    /// <exception cref="IOException">Another server has the folder, or another program the port.</exception>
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

    /// <summary>Carries out a test command before anything that comes later. What is wrong with it goes to the log.</summary>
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
        loop.Post(KeepHouse);
    }

    void KeepHouse()
    {
        loop.Later(1, KeepHouse);
        if (books.Today != loop.Today) BeginDay();
        foreach (var person in people.All) Bans.LiftEnded(person, loop.Now);
        Save();
    }

    void BeginDay()
    {
        books.Today = loop.Today;
        foreach (var person in people.All) person.Account.WonToday = 0;
    }

    void Save()
    {
        books.Accounts = [.. people.All.Select(person => person.Account)];
        store.Save(books);
    }
}
