namespace Quellin.Game;

/// <summary>A game server's socket.</summary>
public sealed record Server(string host, int port)
{
    public override string ToString() => $"{host}:{port}";
}

/// <summary>Where the player can be connected. Each HTTP login hands out the servers; the one that worked last is tried first.</summary>
public sealed class ServerModel
{
    /// <summary>What the socket login has to show.</summary>
    public string? Secret { get; private set; }

    public string? ImageHostUrl { get; private set; }
    /// <summary>A lost connection is being brought back. Whatever else is lost meanwhile belongs to that.</summary>
    public bool RetryInProgress { get; set; }

    public Server? ConnectedServer { get; private set; }
    public List<Server> ServerList { get; } = [];
    public bool HasServer => ServerList.Count > 0;

    public void CreateServerList(HttpLoginModelServers? servers)
    {
        if (servers == null) return;
        (Secret, ImageHostUrl) = (servers.Secret, servers.ImageUrl);
        ServerList.Clear();
        ServerList.AddRange(from host in servers.Hosts ?? [] where !string.IsNullOrEmpty(host) from port in servers.Ports ?? [] select new Server(host, port));
    }

    /// <summary>The one to try after that one; the first after none.</summary>
    public Server? GetServer(Server? last)
    {
        int place = last == null ? 0 : ServerList.IndexOf(last) + 1;
        return last != null && place == 0 ? null : ServerList.ElementAtOrDefault(place);
    }

    public void SetServerAsSuccessful(Server server)
    {
        ConnectedServer = server;
        ServerList.Remove(server);
        ServerList.Insert(0, server);
    }
}
