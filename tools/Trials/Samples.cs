/*
 * Fills protocol classes by reflection, starting from the types listed in the protocol's command
 * table. Some picks a value for a type and calls Record and Three for compound ones, which call
 * Some again for their parts. All values come from one random generator, so the same seed and the
 * same order of calls give the same messages.
 */
using System.Reflection;
using MessagePack;
using Quellin.Protocol;

namespace Quellin.Trials;

/// <summary>Creates messages of every class with a value in each field.</summary>
sealed class Samples(int seed)
{
    readonly Random random = new(seed);

    public Response[] Responses() => [.. All(command => command.Response?.Type).Cast<Response>()];
    public Request[] Requests() => [.. All(command => command.Request?.Type).Cast<Request>()];

    /// <summary>
    /// Commands that lack the wanted message yield null, which OfType drops.
    /// </summary>
    IEnumerable<object> All(Func<ProtocolCommand, Type?> type) => ProtocolConstants.Commands.Values.Select(type).OfType<Type>().Select(Some);

    object Some(Type type)
    {
        if (type == typeof(string)) return random.GetString("abc äß λ 漢", random.Next(12));
        if (type == typeof(bool)) return random.Next(2) == 1;
        // Eighths below 125 are exact in a float, so no rounding is involved.
        if (type == typeof(float)) return random.Next(1000) / 8f;
        if (type == typeof(int)) return (int)Number(31);
        if (type == typeof(long)) return Number(63);
        if (type == typeof(ulong)) return (ulong)Number(63);
        if (type.IsEnum) return random.GetItems(Enum.GetValues(type).Cast<object>().ToArray(), 1)[0];
        if (type.IsArray) return Three(type.GetElementType()!);
        // Works for generic types with a constructor that accepts an array of their first type
        // argument, such as List.
        if (type.IsGenericType) return Activator.CreateInstance(type, Three(type.GenericTypeArguments[0]))!;
        return Record(type);
    }

    /// <summary>
    /// A class that contains itself would recurse without end, as nothing limits the depth.
    /// </summary>
    object Record(Type type)
    {
        var record = Activator.CreateInstance(type)!;
        // Ban is declared apart from the other properties here: it gets the text of a BanType
        // value instead of one chosen by its own type.
        foreach (var field in type.GetProperties())
            if (field.CanWrite && field.IsDefined(typeof(KeyAttribute)))
                field.SetValue(record, field.Name == nameof(BanNotificationResponse.Ban) ? Some(typeof(BanType)).ToString() : Some(field.PropertyType));
        return record;
    }

    Array Three(Type type)
    {
        var list = Array.CreateInstance(type, 3);
        for (var i = 0; i < list.Length; i++) list.SetValue(Some(type), i);
        return list;
    }

    /// <summary>Small numbers are as frequent as large ones, because each length has its own encoding.</summary>
    long Number(int bits)
    {
        // For 31 bits the shift is 33 to 62, which leaves 30 down to 1 bits of the 63, so the
        // result fits an int even when negated.
        var number = random.NextInt64() >> random.Next(64 - bits, 63);
        return random.Next(4) == 0 ? -number : number;
    }
}
