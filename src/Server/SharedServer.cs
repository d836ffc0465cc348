using System.Net.Sockets;
using Microsoft.AspNetCore.Connections;

namespace Quellin.Server;

/// <summary>The server for several players on one computer. A file tells its address to the games of the same user.</summary>
public sealed record SharedServer(Uri HttpBase, string SigningKey)
{
    /// <summary>Always the same, so that open games find the server again after a restart. Systems don't give it to other programs by chance.</summary>
    internal const int Port = 24123;

    /// <summary>Used unless the server is started with another folder.</summary>
    internal static string Folder => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Quellin", "shared-server");

    /// <returns>Null if it is running already.</returns>
    /// <exception cref="IOException">It can't start. The message is for the players.</exception>
    public static Task<LocalServer?> Start(Action<ProgressFault> progressFailed) =>
        Start(new ServerOptions { GameFolder = Path.GetDirectoryName(Folder), HttpPort = Port, GamePort = Port + 1, ProgressFailed = progressFailed });

    internal static async Task<LocalServer?> Start(ServerOptions options)
    {
        LocalServer server;
        try { server = await LocalServer.Start(options); }
        catch (IOException fault) when (fault.InnerException is SocketException or AddressInUseException)
        {
            int port = fault.InnerException is SocketException ? options.GamePort : options.HttpPort; // the HTTP port has an exception type of its own
            throw new IOException($"Another program on this computer is in the way: it uses port {port}. "
                + "Perhaps another user has left the game open. Close it and try again.", fault);
        }
        catch (IOException fault) when (fault.InnerException is IOException) { return null; } // another one has the folder
        Announce(server, options.DataFolder);
        return server;
    }

    /// <returns>Null if it isn't running.</returns>
    public static Task<SharedServer?> Find() => Find(Folder);

    internal static async Task<SharedServer?> Find(string folder)
    {
        string file = FileIn(folder);
        if (!File.Exists(file) || !Store.IsInUse(folder)) return null; // an old address may be that of any program by now
        try
        {
            if (await File.ReadAllLinesAsync(file) is not [var address, var key]) return null;
            var server = new SharedServer(new(address), key);
            using var probe = new TcpClient();
            await probe.ConnectAsync(server.HttpBase.Host, server.HttpBase.Port);
            return server;
        }
        catch (Exception fault) when (fault is IOException or SocketException) { return null; } // it is just starting or ending
    }

    internal static void Announce(LocalServer server, string folder)
    {
        using var file = new StreamWriter(FileIn(folder), PrivateFile.Write(FileMode.Create));
        file.WriteLine(server.HttpBase);
        file.WriteLine(server.SigningKey);
    }

    internal static void Withdraw(string folder) => File.Delete(FileIn(folder));

    static string FileIn(string folder) => Path.Combine(folder, "address");
}
