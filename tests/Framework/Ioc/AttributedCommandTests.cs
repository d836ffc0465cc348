/*
 * Checks what a command that waits across frames hears of timeouts, socket changes and its own
 * end. The constructor builds a container in which dispatching Login runs LoginCommand, and each
 * test then dispatches signals, steps the stage and compares the shared list told. The callback
 * given to the binding table writes to the same list, so anything it reports makes the comparison
 * fail.
 */
using Microsoft.Extensions.DependencyInjection;
using Quellin.Engine;
using Quellin.Wiring;

namespace Quellin.Framework.Tests;

public sealed class AttributedCommandTests : IDisposable
{
    readonly Stage stage = new();
    readonly IServiceProvider game;
    readonly List<string> told = [];

    public AttributedCommandTests()
    {
        var log = new LogBook();
        var table = new BindingTable((where, fault) => told.Add(where));
        table.On<Login>().Run<LoginCommand>();
        table.On<Answer>();
        table.On<SocketStateChangeSignal>();
        table.AddSingleton(told);
        table.AddSingleton<IKeltraLogger>(log);
        table.AddSingleton<IRoutineRunner>(new RoutineRunner(stage, log));
        table.AddSingleton<WaitingTools>();
        game = table.Build();
    }

    public void Dispose() => stage.Dispose();

    sealed class Login : Signal;
    sealed class Answer : Signal;

    sealed class LoginCommand(Answer answer, List<string> told, WaitingTools tools) : AttributedCommand(tools)
    {
        public override void Execute()
        {
            Retain();
            // Both timers run out within the 30 seconds of the first test, yet "too late" may
            // appear just once.
            StartTimer(5);
            StartTimer(10);
            StartListeningSocketChanges();
            Listen(answer, () =>
            {
                told.Add("answered");
                Release();
            });
        }

        protected override void CommandTimeouted() => told.Add("too late");
        protected override void SocketDisconnected(SocketState state) => told.Add($"{state}");
    }

    [Fact]
    public void A_command_is_notified_once_of_a_timeout_or_lost_connection()
    {
        game.GetRequiredService<Login>().Dispatch();
        var socket = game.GetRequiredService<SocketStateChangeSignal>();
        socket.Dispatch(SocketState.SlowConnection);
        // SlowConnection leaves no entry and Connecting leaves one. DisconnectedOnError then adds
        // nothing, because the command has already been told of the connection.
        socket.Dispatch(SocketState.Connecting);
        socket.Dispatch(SocketState.DisconnectedOnError);
        stage.Run(30);
        Assert.Equal(["Connecting", "too late"], told);
    }

    [Fact]
    public void Nothing_comes_after_the_command_has_ended()
    {
        game.GetRequiredService<Login>().Dispatch();
        // Three seconds is less than the shorter timer of 5, so the answer finds the command still
        // waiting. Its Release must then silence the socket signal and both timers.
        stage.Run(3);
        game.GetRequiredService<Answer>().Dispatch();
        game.GetRequiredService<SocketStateChangeSignal>().Dispatch(SocketState.DisconnectedOnError);
        stage.Run(30);
        Assert.Equal(["answered"], told);
    }
}
