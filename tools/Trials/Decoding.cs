using System.Buffers;
using System.Diagnostics;
using MessagePack;
using Quellin.Protocol;

namespace Quellin.Trials;

/// <summary>What it costs to make a message of received bytes, beside what MessagePack alone needs for the same bytes.</summary>
static class Decoding
{
    const int Times = 20_000;

    public static int Run(string[] args)
    {
        var rounds = args.Number("rounds", 200);
        var isFast = Compare<ThrowCardResponse>("thrownCard", new() { position = 2, cardID = 27, turnNumber = 3 }, rounds, out var card);
        isFast &= Compare<GameDataUpdateResponse>("gameData", new() { gameData = GameData() }, rounds, out var game);
        Console.WriteLine($"{{ {card}, {game} }}");
        return isFast ? 0 : 1;
    }

    /// <summary>The best of many short rounds: other programs on the machine only ever make them longer.</summary>
    static bool Compare<T>(string name, T message, int rounds, out string result) where T : Response
    {
        var received = new ArrayBufferWriter<byte>();
        Wire.Write(received, message);
        var value = received.WrittenMemory[..^Wire.Delimiter.Length];
        var framer = Framer.OfResponses();

        var (alone, whole) = (new Cost(double.MaxValue, 0), new Cost(double.MaxValue, 0));
        for (var round = 0; round < rounds; round++)
        {
            alone = alone.Best(Measure(() => MessagePackSerializer.Deserialize<T>(value, Wire.Options)));
            whole = whole.Best(Measure(() =>
            {
                framer.Add(received.WrittenSpan);
                while (framer.TryRead(out var one)) Wire.ReadResponse(one, TimeProvider.System);
            }));
        }
        var times = whole.Nanoseconds / alone.Nanoseconds;
        result = $"""
            "{name}": {received.WrittenCount}, "ns": {whole.Nanoseconds:0.0}, "aloneNs": {alone.Nanoseconds:0.0}, "times": {times:0.00}, "garbage": {whole.Bytes - alone.Bytes}
            """;
        return times <= 1.3 && whole.Bytes == alone.Bytes;
    }

    static Cost Measure(Action work)
    {
        var (bytes, start) = (GC.GetAllocatedBytesForCurrentThread(), Stopwatch.GetTimestamp());
        for (var i = 0; i < Times; i++) work();
        return new(Stopwatch.GetElapsedTime(start).TotalNanoseconds / Times, (GC.GetAllocatedBytesForCurrentThread() - bytes) / Times);
    }

    readonly record struct Cost(double Nanoseconds, long Bytes)
    {
        public Cost Best(Cost other) => new(Math.Min(Nanoseconds, other.Nanoseconds), other.Bytes);
    }

    static GameDataUpdate GameData()
    {
        RoundResult Sheet(int round) => new()
        {
            trump = 1 + round % 4,
            rankRule = 1,
            bidAmount = 5,
            bidOwnerPosition = round % 4,
            roundScorePlayer = [.. Enumerable.Range(0, 4).Select(seat => new RoundResult.RoundScorePlayer { position = seat, trickNumber = 3, totalPoints = round })],
            roundScoreTeam = [.. Enumerable.Range(0, 2).Select(team => new RoundResult.RoundScoreTeam { team = team, trickNumber = 6, totalPoints = -round })]
        };
        return new()
        {
            hand = [1, 5, 9, 14, 27, 33, 40, 41, 53],
            roundResultHistory = [.. Enumerable.Range(0, 5).Select(Sheet)],
            currentRoundResult = Sheet(5),
            cardsOnGround = [12, 13],
            possibleCards = [1, 5, 9],
            discardedKittyCards = [2, 3, 4, 6, 7, 8],
            gifts = [0, 12, 0, 0],
            playerBids = [.. Enumerable.Range(0, 4).Select(seat => new PlayerBid { Position = seat, BidAmount = 4, IsConfirmed = 1 })],
            RemainingCards = [.. Enumerable.Range(15, 25)],
            gameState = (int)ServerGameState.PLAY,
            turnNumber = 17,
            remainingTime = 12,
            GameId = 123456
        };
    }
}
