using System.Buffers;
using System.Net.Sockets;
using System.Threading.Channels;

namespace Quellin.Server;

/// <summary>What waits to leave over one socket.</summary>
sealed class Outbox(NetworkStream stream, TimeProvider time, NetworkSimulation network)
{
    readonly Channel<(byte[] Message, long Since)> queue = Channel.CreateUnbounded<(byte[], long)>(new() { SingleReader = true });
    readonly ArrayBufferWriter<byte> heap = new();
    int waiting;
    long added;

    /// <summary>Bytes that the client has still to take.</summary>
    public int Waiting => Volatile.Read(ref waiting);

    /// <summary>All bytes so far but those that are late on purpose.</summary>
    public long Sent => added - (network.IsLate ? Waiting : 0);

    public void Add(byte[] message)
    {
        if (!queue.Writer.TryWrite((message, time.GetTimestamp()))) return;
        Interlocked.Add(ref waiting, message.Length);
        added += message.Length;
    }

    /// <summary>Nothing comes any more. What is here still leaves.</summary>
    public void Complete() => queue.Writer.TryComplete();

    public async Task Run()
    {
        while (await queue.Reader.WaitToReadAsync())
        {
            if (network.Batch > 0) await Task.Delay(TimeSpan.FromMilliseconds(network.Batch), time);
            while (queue.Reader.TryRead(out var next))
            {
                await WaitFor(next.Since);
                heap.Write(next.Message);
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
        await Task.Delay(wait, time);
    }

    async Task Flush()
    {
        if (network.IsSplit)
            for (int place = 0; place < heap.WrittenCount; place++) await stream.WriteAsync(heap.WrittenMemory.Slice(place, 1));
        else await stream.WriteAsync(heap.WrittenMemory);
        Interlocked.Add(ref waiting, -heap.WrittenCount);
        heap.ResetWrittenCount();
    }
}
