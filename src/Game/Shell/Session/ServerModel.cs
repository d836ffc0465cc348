namespace Quellin.Game;

/// <summary>The address of a game server's socket.</summary>
public sealed record Server(string host, int port)
{
    public override string ToString() => $"{host}:{port}";
}

/// <summary>The available game servers, which come with each HTTP login. The one that worked last is tried first.</summary>
public sealed class ServerModel
{
    /// <summary>The secret that the socket login must send.</summary>
    public string? Secret { get; private set; }

    public string? ImageHostUrl { get; private set; }

    /// <summary>True while a lost connection is being restored. Connections that are lost meanwhile belong to the same attempt.</summary>
    public bool RetryInProgress { get; set; }

    public Server? ConnectedServer { get; private set; }
    public List<Server> ServerList { get; } = [];
    public bool HasServer => ServerList.Count > 0;

    public void CreateServerList(HttpLoginModelServers? servers)
    {
        if (servers == null) return;
        (Secret, ImageHostUrl) = (servers.Secret, servers.ImageUrl);
        ServerList.Clear();
        var all = from host in servers.Hosts ?? [] where !string.IsNullOrEmpty(host) from port in servers.Ports ?? [] select new Server(host, port);
        ServerList.AddRange(all.Distinct()); // GetServer would never get past a server that is listed twice
    }

    /// <summary>The server after the given one; the first one for null.</summary>
    public Server? GetServer(Server? last)
    {
        int place = last == null ? 0 : ServerList.IndexOf(last) + 1;
        return last != null && place == 0 ? null : ServerList.ElementAtOrDefault(place);
    }

    public Server? GetServer(string host, int port) => ServerList.Find(server => server == new Server(host, port));

    public void SetServerAsSuccessful(Server server)
    {
        ConnectedServer = server;
        ServerList.Remove(server);
        ServerList.Insert(0, server);
    }
}
