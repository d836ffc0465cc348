using System;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Analytics;

/// <summary>What the player was doing during a measurement.</summary>
public enum GamePhase
{
    InGame, InMainMenu, InLevelSelection, InLoading, InDialog, InCoreLoop, InAppStartLoading, InAppResumeLoading, InStoreDialog, InChatDialog,
    InTradeDialog, InLeagueDialog, InLeaderboardDialog, InMatchmakingDialog, InEndOfGameDialog, InPvPLoop
}

/// <summary>Whether the player had paid for the spent currency.</summary>
public enum GameEconomy { Free, Paid, MixedSpend }

public enum CodeFlowState { Success, Failure, Missing }

/// <summary>A purchase in a store.</summary>
public sealed record TransactionInfo(string? TransactionId, string? ReceiptData = null, string? ReceiptSignature = null, string? ProductId = null);

/// <summary>Facts about the player.</summary>
public sealed record Demographic
{
    public int Age { get; init; }
    public string? FirstName { get; init; }
    public string? LastName { get; init; }
    public string? UserName { get; init; }
    public string? Gender { get; init; }
    public string? Email { get; init; }
    public string? Locale { get; init; } = DeviceInfo.LocaleCode;
    public string? Timezone { get; init; }
    public int? AgeMax { get; init; }
    public int? AgeMin { get; init; }
    public DateTime? Birthdate { get; init; }
    public string? City { get; init; }
    public string? State { get; init; }
    public string? Country { get; init; }
    public string? Zipcode { get; init; }
    public string? Ip { get; init; }
    public string? IpCountry { get; init; }
    public string? Phone { get; init; }
    public string? PictureURL { get; init; }
    public bool? EmailStatus { get; init; }
    public string? Education { get; init; }
}

/// <summary>Uses the hooks to find out how players came to the program.</summary>
public abstract class UserAcquisitionAdapterBase
{
    public abstract void Bind(AnalyticsHooks analyticsHooks, AnalyticsTelemetry telemetry);
    public abstract void Unbind(AnalyticsHooks analyticsHooks);
}
