using System.Net.Sockets;

namespace Quellin.Server;

/// <summary>
/// The server for several players on one computer. It runs as a program of its own, and a file tells its address to the games of the same user.
/// </summary>
public sealed record SharedServer(Uri HttpBase, string SigningKey)
{
    /// <summary>Used unless the server is started with another folder.</summary>
    internal static string Folder => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Quellin", "shared-server");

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
