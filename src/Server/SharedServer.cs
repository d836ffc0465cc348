using System.Net.Sockets;

namespace Quellin.Server;

/// <summary>The server for several players on one computer. A file tells its address to the games of the same user.</summary>
public sealed record SharedServer(Uri HttpBase, string SigningKey)
{
    /// <summary>Always the same, so that open games find the server again after a restart. Systems don't give it to other programs by chance.</summary>
    internal const int Port = 24123;

    /// <summary>Used unless the server is started with another folder.</summary>
    internal static string Folder => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Quellin", "shared-server");

    /// <exception cref="IOException">It is running already, or another program uses its port.</exception>
    public static async Task<LocalServer> Start()
    {
        var server = await LocalServer.Start(new() { HttpPort = Port, GamePort = Port + 1 });
        Announce(server, Folder);
        return server;
    }

    /// <returns>Null if it isn't running.</returns>
    public static Task<SharedServer?> Find() => Find(Folder);

    internal static async Task<SharedServer?> Find(string folder)
    {
        string file = FileIn(folder);
        if (!File.Exists(file) || await File.ReadAllLinesAsync(file) is not [var address, var key]) return null;
        var server = new SharedServer(new(address), key);
        using var probe = new TcpClient();
        try { await probe.ConnectAsync(server.HttpBase.Host, server.HttpBase.Port); }
        catch (SocketException) { return null; }
        return server;
    }

    internal static void Announce(LocalServer server, string folder)
    {
        using var file = new StreamWriter(FileIn(folder), PrivateFile.Write(FileMode.Create));
        file.WriteLine(server.HttpBase);
        file.WriteLine(server.SigningKey);
    }

    static string FileIn(string folder) => Path.Combine(folder, "address");
}
