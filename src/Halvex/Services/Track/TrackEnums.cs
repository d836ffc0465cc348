using System;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Services;

public enum Gender { Male, Female, Unknown }

public enum NumFriendsMetric { NumNeighbor, NumSnFriends, NumFriendsWithApp, NumNonFriendNeighbors }

public enum AppFriendAction { Add, Remove }

public enum PerfMetric { Api, Fps, Bandwidth, MemUsage, Transition, Request, Load, Error, Timing }

public enum Provider { Android, Att, FbCredits, GameCard, GlobalCollect, Itunes, Offerpal, Paymentech, PaypalEco, Sprint, Tmobile }

public enum GoodsType { Consumable, Durable }

public enum GoodsSubtype { Perpetual, Null }

/// <summary>The names of these values at the tracking service.</summary>
public static class TrackEnums
{
    public static string StringValue(Gender gender) => Word(gender, "gender");
    public static string StringValue(NumFriendsMetric metric) => Word(metric, "num friends metric");
    public static string StringValue(AppFriendAction action) => Word(action, "app friend action");
    public static string StringValue(PerfMetric metric) => Word(metric, "perf metric");
    public static string StringValue(Provider provider) => Word(provider, "provider");
    public static string StringValue(GoodsType type) => Word(type, "goods type");
    public static string StringValue(GoodsSubtype subtype) => Word(subtype, "goods subtype");

    public static Gender StringToGender(string? text) =>
        string.Equals(text, "male", StringComparison.OrdinalIgnoreCase) ? Gender.Male
        : string.Equals(text, "female", StringComparison.OrdinalIgnoreCase) ? Gender.Female
        : Gender.Unknown;

    static string Word<T>(T value, string what) where T : struct, Enum =>
        Preconditions.True(Enum.IsDefined(value), $"{what} not defined: {{0}}", value) ? SnakeCase.From($"{value}") : "";
}
