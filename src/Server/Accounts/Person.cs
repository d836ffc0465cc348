using System.Text.Json.Nodes;
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>A player while the server runs: the account, and where he is at the moment.</summary>
sealed class Person(Account account, string token)
{
    public const string UsualVariant = "control";

    public Account Account => account;

    /// <summary>The device of the last login. It has a part in the shuffling of the tables that its player opens.</summary>
    public string Device { get; private set; } = "";

    /// <summary>What the socket login has to show. Each sign-in makes a new one.</summary>
    public string Secret { get; private set; } = Secrets.New();

    /// <summary>What the maker's services want to see. It stays, for calls to them may wait for days.</summary>
    public string Token => token;

    public Connection? Connection { get; set; }
    public bool IsConnected => Connection is not null;

    /// <summary>The room whose tables the player sees, or at one of whose tables he is.</summary>
    public Room? Room { get; set; }
    public Table? Table { get; set; }

    /// <summary>For tests: what the next sign-in is answered instead, and which variant of an experiment the player has.</summary>
    public JsonObject? NextLogin { get; set; }
    public string Variant { get; set; } = UsualVariant;

    public void SignIn(LoginPlatform platform, string device)
    {
        account.Platform = platform;
        (Device, Secret) = (device, Secrets.New());
    }

    public void Send(Response message) => Connection?.Send(message);

    /// <summary>Some requests have no answer of their own: who asked for a seat hears that it can't be had.</summary>
    public void Refuse(int request, Refusal why) => Connection?.Refuse(request is ProtocolConstants.acceptInvitationCommand
        or ProtocolConstants.joinFriendCommand or ProtocolConstants.sitCommand or ProtocolConstants.JoinPracticeRoomCommand
        ? ProtocolConstants.joinTableCommand : request, why);

    /// <summary>Adds chips to the account and tells everybody who shows them.</summary>
    /// <returns>False if there is nothing to pay.</returns>
    public bool Pay(int chips)
    {
        if (chips == 0) return false;
        account.Chips += chips;
        TellBalance();
        return true;
    }

    /// <summary>Tells the player what he has, and the others at his table.</summary>
    public void TellBalance()
    {
        Send(new RefreshUserInfoResponse { chips = account.Balance, Cash = account.Cash });
        Table?.BalanceChanged(this);
    }
}
