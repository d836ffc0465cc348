using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>Signs players in and out over their sockets, and hands their requests to the feature or the table that answers them.</summary>
sealed class SocketSessions(People people, Tables tables, Routes routes, ServerOptions options)
{
    /// <summary>For tests: the error with which the next request of this id is refused.</summary>
    public Dictionary<int, Refusal> Refusals { get; } = [];

    public void Receive(Connection connection, Request request)
    {
        if (request is PingRequest) connection.Send(new PingResponse());
        else if (connection.Person is { } person) Answer(person, request);
        else if (request is LoginRequest login) SignIn(connection, login);
        else connection.Close();
    }

    public void Leave(Connection connection)
    {
        if (connection.Person is not { } person || person.Connection != connection) return;
        person.Connection = null;
        if (person.Table is null) person.Room = null;
        else person.Table.Drop(person);
        routes.Disconnected(person);
    }

    void SignIn(Connection connection, LoginRequest login)
    {
        bool isRefused = Refusals.Remove(login.Command, out var why);
        if (people.Find(login.userID) is not { } person || !Secrets.AreEqual(person.Secret, login.secret ?? "") || isRefused)
        {
            connection.Refuse(login.Command, isRefused ? why : Refusal.WrongSecret);
            connection.Close();
            return;
        }
        person.Connection?.GiveWay();
        person.Connection = connection;
        connection.Person = person;
        var table = person.Table; // If he had to leave the table, that happened when the old connection closed.
        var welcome = Welcome(person.Account, isPlaying: table is not null);
        routes.Complete(person, welcome);
        person.Send(welcome);
        routes.Connected(person);
        table?.Return(person);
    }

    static LoginResponse Welcome(Account account, bool isPlaying) => new()
    {
        version = "1",
        user = new()
        {
            userId = account.Id,
            platformUID = account.PlatformUid,
            chips = account.Balance,
            level = account.Level,
            experiencePercentage = account.ExperiencePercentage,
            experience = (ulong)account.Experience,
            platform = account.Platform,
            Cash = account.Cash,
        },
        IsReconnected = isPlaying ? 1 : 0,
        UsersIBlocked = [],
        UsersBlockedMe = [],
        TreasureHunt = new(),
    };

    void Answer(Person person, Request request)
    {
        if (Refusals.Remove(request.Command, out var why)) person.Refuse(request.Command, why);
        else if (request is CheatRequest cheat)
        {
            if (options.IsDevelopment) TestCommands.Cheat(person, cheat.cheatType);
        }
        else if (!routes.Answer(person, request)) tables.Handle(person, request);
    }
}
