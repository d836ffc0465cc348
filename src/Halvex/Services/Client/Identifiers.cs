using System.Globalization;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Services;

/// <summary>A user's id at the Halvex services. 0 means no user.</summary>
public readonly record struct Hvid
{
    public Hvid(long value) => Value = Identifiers.Check(value, "hvid > 0");
    public Hvid(string text) => Value = Identifiers.Parse(text, "hvid > 0");

    public long Value { get; }

    public override string ToString() => Value.ToString(CultureInfo.InvariantCulture);
}

/// <summary>A player's id at the Halvex services. 0 means no player.</summary>
public readonly record struct Pid
{
    public Pid(long value) => Value = Identifiers.Check(value, "pid > 0");
    public Pid(string text) => Value = Identifiers.Parse(text, "pid > 0");

    public long Value { get; }

    public static Pid FromHvid(Hvid hvid) => new(hvid.Value);

    public Hvid ToHvid() => new(Value);
    public override string ToString() => Value.ToString(CultureInfo.InvariantCulture);
}

/// <summary>A user's id at the network with which he signed in.</summary>
public readonly record struct Snuid(string? Text)
{
    public override string ToString() => Text ?? "not set";
}

public readonly record struct PidInfo(Snid Snid, Pid PlayerId)
{
    public override string ToString() => $"snid = {Snid}, pid = {PlayerId}";
}

public readonly record struct HvidInfo(Snid Snid, Hvid Hvid)
{
    public override string ToString() => $"snid = {Snid}, hvid = {Hvid}";
}

static class Identifiers
{
    public static long Check(long value, string condition) => Preconditions.True(value > 0, condition) ? value : 0;

    public static long Parse(string text, string condition)
    {
        bool isNumber = long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long value);
        return Preconditions.True(isNumber, "unable to parse '{0}' as long", text) ? Check(value, condition) : 0;
    }
}
