/*
 * Tries the servers of ServerModel one after another until a socket is connected. Each failed
 * state moves on to the next server, and the login fails when the list is exhausted or the timer
 * ends. Requests stay blocked on success, until SocketLoginCommand has signed in.
 */
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Connects to the first server that answers.</summary>
public sealed class SocketConnectCommand(LoginSettings settings, LoginTools tools, INetworkService network, SocketStateChangeSignal stateChanged,
    ServerModel servers, AppModel app) : LoginStep(settings, tools)
{
    const int TimeoutDurationForEachServer = 4000; // milliseconds

    Server? current;

    public override void Execute()
    {
        Logger.I("SocketConnectCommand started.");
        // The limit in seconds for the whole list: three servers give 3 * 4000 / 1000 = 12.
        Begin(servers.ServerList.Count * TimeoutDurationForEachServer / 1000);
        Listen(stateChanged, OnSocketStateChange);
        network.serverSendEnable = false; // until the login, because the server closes a connection that begins with another request
        if (servers.HasServer) ConnectServer();
        else FailWith("Server model has no servers.");
    }

    protected override void CommandTimeouted() => FailWith("SocketConnectCommand connect TIMEOUTED.");

    void ConnectServer()
    {
        // Null at first, which yields the first server; null again after the last one, which ends
        // the search.
        current = servers.GetServer(current);
        if (current == null)
        {
            FailWith("Could not connect any server.");
            return;
        }
        Logger.I($"Connecting to [{current}]");
        network.Connect(current.host, current.port, app.Ping, TimeoutDurationForEachServer);
    }

    void OnSocketStateChange(SocketState state)
    {
        // Connecting is only an intermediate state; any other state except Connected counts as a
        // failure of the current server.
        if (state == SocketState.Connecting) return;
        if (state == SocketState.Connected)
        {
            Logger.I($"SocketConnectCommand connect success! Current server: {current}");
            servers.SetServerAsSuccessful(current!);
            Release();
            return;
        }
        Logger.I($"Failed to connect to [{current}]");
        ConnectServer();
    }
}
