using System.Text.Json.Nodes;
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>A player while the server runs: the account, the connection, the room and the table.</summary>
sealed class Person(Account account, string token)
{
    public const string UsualVariant = "control";

    public Account Account => account;

    /// <summary>The device of the last login. It seeds the random numbers of the tables that the player opens.</summary>
    public string Device { get; private set; } = "";

    /// <summary>
    /// The secret that the socket login must send. Each HTTP login creates a new one, except when the player repeats it while he is connected:
    /// he would be locked out if that answer got lost.
    /// </summary>
    public string Secret { get; private set; } = Secrets.New();

    /// <summary>The token for the maker's services. It never changes, because calls to them may be delayed for days.</summary>
    public string Token => token;

    public Connection? Connection { get; set; }
    public bool IsConnected => Connection is not null;

    /// <summary>The room that the player is in, also while he is at one of its tables.</summary>
    public Room? Room { get; set; }
    public Table? Table { get; set; }

    /// <summary>For tests: the answer to the next HTTP login, and the player's variant in the privacy experiment.</summary>
    public JsonObject? NextLogin { get; set; }
    public string Variant { get; set; } = UsualVariant;

    /// <summary>The chips that the player can spend now. At a table he keeps the bet of the next game.</summary>
    public long Spendable => account.Balance - (Table?.NextBetOf(this) ?? 0);

    public void SignIn(LoginPlatform platform, string device)
    {
        account.Platform = platform;
        if (!IsConnected || device != Device) Secret = Secrets.New();
        Device = device;
    }

    public void Send(Response message) => Connection?.Send(message);

    /// <summary>Some requests have no answers of their own. They are refused like those for a seat or for friendship.</summary>
    public void Refuse(int request, Refusal why) => Connection?.Refuse(request switch
    {
        ProtocolConstants.acceptInvitationCommand or ProtocolConstants.joinFriendCommand or ProtocolConstants.sitCommand
            or ProtocolConstants.JoinPracticeRoomCommand => ProtocolConstants.joinTableCommand,
        ProtocolConstants.addFriendRespondCommand => ProtocolConstants.addFriendCommand,
        _ => request
    }, why);

    /// <summary>Adds chips to the account and tells everybody who shows them.</summary>
    /// <returns>False if there is nothing to pay.</returns>
    public bool Pay(int chips)
    {
        if (chips == 0) return false;
        account.Chips += chips;
        TellBalance();
        return true;
    }

    /// <summary>Sends the balance to the player and to the others at his table.</summary>
    public void TellBalance()
    {
        Send(new RefreshUserInfoResponse { chips = account.Balance, Cash = account.Cash });
        Table?.BalanceChanged(this);
    }
}
