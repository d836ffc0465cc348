/*
 * Feeds a failed response of the types in ProtocolConstants.Commands into ResponseReceivedSignal
 * and records which other signals follow.
 */
using Quellin.Wiring;

namespace Quellin.Game.Tests;

public class ResponseFactoryTests
{
    [Fact]
    public async Task Each_server_message_raises_its_signal_and_a_failed_one_is_reported_first()
    {
        await using var world = await World.Open();
        var game = world.Join();
        var heard = new List<Type>();
        // ResponseReceivedSignal is left out because the test raises it itself and it would come
        // first.
        foreach (var signal in game.Get<BindingTable>().Signals(game.Get<IServiceProvider>()))
            if (signal is not ResponseReceivedSignal) signal.AddAny(one => heard.Add(one.GetType()));

        // OfType drops the commands that have no response.
        foreach (var type in ProtocolConstants.Commands.Values.Select(command => command.Response?.Type).OfType<Type>().Except([typeof(PingResponse)]))
        {
            heard.Clear();
            var response = (Response)Activator.CreateInstance(type)!;
            response.error_code = 999;
            game.Get<ResponseReceivedSignal>().Dispatch(response);
            // At least two signals are needed: the failure first, then another one.
            Assert.True(heard is [var failed, _, ..] && failed == typeof(QuellinResponseFailedSignal), $"{type.Name}: {string.Join(", ", heard)}");
        }
    }
}
