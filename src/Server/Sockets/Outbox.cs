using System.Buffers;
using System.Net.Sockets;
using System.Threading.Channels;

namespace Quellin.Server;

/// <summary>The messages that wait to be sent over one socket.</summary>
sealed class Outbox(NetworkStream stream, TimeProvider time, NetworkSimulation network)
{
    readonly Channel<(byte[] Message, long Since)> queue = Channel.CreateUnbounded<(byte[], long)>(new() { SingleReader = true });
    readonly ArrayBufferWriter<byte> batch = new();
    int waiting;
    long added;
    volatile bool isHeld;

    /// <summary>Bytes that were not sent yet.</summary>
    public int Waiting => Volatile.Read(ref waiting);

    /// <summary>All bytes so far, without those that a simulated delay holds back.</summary>
    public long Sent => added - (isHeld ? Waiting : 0);

    public void Add(byte[] message)
    {
        if (!queue.Writer.TryWrite((message, time.GetTimestamp()))) return;
        Interlocked.Add(ref waiting, message.Length);
        added += message.Length;
    }

    /// <summary>No more messages will be added. Those in the queue are still sent.</summary>
    public void Complete() => queue.Writer.TryComplete();

    public async Task Run()
    {
        while (await queue.Reader.WaitToReadAsync())
        {
            if (network.Batch > 0) await Hold(TimeSpan.FromMilliseconds(network.Batch));
            while (queue.Reader.TryRead(out var next))
            {
                await WaitFor(next.Since);
                batch.Write(next.Message);
            }
            await Flush();
        }
        stream.Socket.Shutdown(SocketShutdown.Send);
    }

    async Task WaitFor(long since)
    {
        var wait = TimeSpan.FromMilliseconds(network.Delay) - time.GetElapsedTime(since);
        if (network.Delay == 0 || wait <= TimeSpan.Zero) return;
        await Flush();
        await Hold(wait);
    }

    async Task Hold(TimeSpan wait)
    {
        var end = Task.Delay(wait, time); // has begun before a test sees it and moves the clock
        isHeld = true;
        await end;
        isHeld = false;
    }

    async Task Flush()
    {
        if (network.IsSplit)
            for (int place = 0; place < batch.WrittenCount; place++) await stream.WriteAsync(batch.WrittenMemory.Slice(place, 1));
        else await stream.WriteAsync(batch.WrittenMemory);
        Interlocked.Add(ref waiting, -batch.WrittenCount);
        batch.ResetWrittenCount();
    }
}
