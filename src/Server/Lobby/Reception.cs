using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>Where every socket arrives: who signs in, who comes back, who is gone. What players then ask for, others answer.</summary>
sealed class Reception(People people, Tables tables, Lobby lobby, ServerOptions options)
{
    /// <summary>For tests: how the next request with an id is refused.</summary>
    public Dictionary<int, Refusal> Refusals { get; } = [];

    public void Receive(Connection connection, Request request)
    {
        if (request is PingRequest) connection.Send(new PingResponse());
        else if (connection.Person is { } person) Answer(person, request);
        else if (request is LoginRequest login) SignIn(connection, login);
        else connection.Close();
    }

    public static void Leave(Connection connection)
    {
        if (connection.Person is not { } person || person.Connection != connection) return;
        person.Connection = null;
        if (person.Table is null) person.Room = null;
        else person.Table.Drop(person);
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
        (person.Connection, connection.Person) = (connection, person);
        var table = person.Table; // Whoever had to leave one has left it when his old socket ended.
        person.Send(lobby.Welcome(person, isPlaying: table is not null));
        table?.Return(person);
    }

    void Answer(Person person, Request request)
    {
        if (Refusals.Remove(request.Command, out var why)) person.Refuse(request.Command, why);
        else if (request is CheatRequest cheat)
        {
            if (options.IsDevelopment) TestCommands.Cheat(person, cheat.cheatType);
        }
        else if (!lobby.Answer(person, request)) tables.Handle(person, request);
    }
}
