using System.Collections.Concurrent;
using Quellin.Protocol;

namespace Quellin.Framework;

/// <summary>
/// Messages and state changes of one connection that the main thread hasn't handled yet. Each connection has its own, so old messages
/// can't get into the next one.
/// </summary>
sealed class Inbox(IRoutineRunner runner, ThrottleService throttle, TimeProvider clock, IKeltraLogger logger) : ISocketDelegate
{
    readonly Framer framer = Framer.OfResponses();

    public ConcurrentQueue<Response> Responses { get; } = [];
    public ConcurrentQueue<SocketStateChange> Changes { get; } = [];

    public void Read(ReadOnlySpan<byte> data)
    {
        framer.Add(data);
        while (framer.TryRead(out var message)) Take(message);
    }

    public void SocketStateChanged(SocketState state)
    {
        logger.I($"Socket State: {state}");
        Changes.Enqueue(new(state, runner.isApplicationPaused));
    }

    public long? KeepAliveStartTime() => runner.applicationPauseTime;

    void Take(ReadOnlyMemory<byte> message)
    {
        try
        {
            if (Wire.ReadResponse(message, clock) is not { } response) return;
            throttle.ResponseReceived(response.command);
            response.inBatch = runner.isApplicationPaused;
            Responses.Enqueue(response);
        }
        catch (BrokenMessageException fault)
        {
            logger.E(fault.Message, fault);
            logger.D($"Receive: {Wire.Describe(message)}");
            framer.Reject();
        }
    }
}
