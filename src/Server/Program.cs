using System.Runtime.InteropServices;
using Quellin.Server;

if (args.Contains("--help"))
{
    Console.WriteLine(CommandLine.Usage);
    return 0;
}
if (CommandLine.Read(args) is not { } options)
{
    Console.Error.WriteLine(CommandLine.Usage);
    return 2;
}
try
{
    var ended = new TaskCompletionSource();
    using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
    using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
    using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, End); // the terminal is closed
    await using var server = await LocalServer.Start(options);
    SharedServer.Announce(server, options.DataFolder);
    Console.WriteLine($"ready {server.HttpBase} game {server.GamePort}");
    if (options.IsDevelopment) _ = Task.Run(() => RunTestCommands(server));
    await ended.Task;
    return 0;

    void End(PosixSignalContext signal)
    {
        signal.Cancel = true;
        ended.TrySetResult();
    }
}
catch (Exception error) when (error is IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}

static void RunTestCommands(LocalServer server)
{
    while (Console.ReadLine() is { } command) server.Do(command);
}
