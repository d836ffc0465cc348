using System.Text;
using Quellin.Halvex.Services;

namespace Quellin.Halvex.Core;

/// <summary>Combines the messages of several checks. The default value can be used.</summary>
public struct MultiPreconditions
{
    const int MaxErrorMessageLength = 16384;

    StringBuilder? errorMessage;
    bool maxLengthReached;

    public uint FailCount { get; private set; }
    public readonly bool IsSuccessful => FailCount == 0;
    public readonly string ErrorMessage => errorMessage?.ToString() ?? "";

    public PreconditionsResult True(bool b, string? msg = null, params object?[] args) => CheckForFailure(Preconditions.True(b, msg, args));
    public PreconditionsResult False(bool b, string? msg = null, params object?[] args) => CheckForFailure(Preconditions.False(b, msg, args));
    public PreconditionsResult NullOrEmpty(string? str, string? msg = null, params object?[] args) =>
        CheckForFailure(Preconditions.NullOrEmpty(str, msg, args));
    public PreconditionsResult NotNullOrEmpty(string? str, string? msg = null, params object?[] args) =>
        CheckForFailure(Preconditions.NotNullOrEmpty(str, msg, args));
    public PreconditionsResult NotNull<T>(T? o, string? msg = null, params object?[] args) where T : class =>
        CheckForFailure(Preconditions.NotNull(o, msg, args));
    public PreconditionsResult NotNull<T>(T? o, string? msg = null, params object?[] args) where T : struct =>
        CheckForFailure(Preconditions.NotNull(o, msg, args));
    public PreconditionsResult Null<T>(T? o, string? msg = null, params object?[] args) where T : class =>
        CheckForFailure(Preconditions.Null(o, msg, args));
    public PreconditionsResult Null<T>(T? o, string? msg = null, params object?[] args) where T : struct =>
        CheckForFailure(Preconditions.Null(o, msg, args));

    public PreconditionsResult HasUserAuth(ServiceClientBase? serviceClient) => CheckForFailure(Preconditions.HasUserAuth(serviceClient));
    public PreconditionsResult HasInternalAuth(ServiceClientBase? serviceClient) => CheckForFailure(Preconditions.HasInternalAuth(serviceClient));
    public PreconditionsResult HasUserOrInternalAuth(ServiceClientBase? serviceClient) => CheckForFailure(Preconditions.HasUserOrInternalAuth(serviceClient));

    public PreconditionsResult HasUserOrInternalAuth<TId>(ServiceClientBase? serviceClient, TId? user) where TId : struct =>
        CheckForFailure(Preconditions.HasUserOrInternalAuth(serviceClient, user));

    public PreconditionsResult CheckForFailure(PreconditionsResult result)
    {
        if (result) return result;
        FailCount++;
        if (maxLengthReached) return result;
        errorMessage ??= new();
        if (errorMessage.Length > 0) errorMessage.Append("; ");
        maxLengthReached = errorMessage.Length + result.ErrorMessage!.Length > MaxErrorMessageLength;
        errorMessage.Append(maxLengthReached ? "..." : result.ErrorMessage);
        return result;
    }

    public readonly PreconditionsResult AsPreconditionsResult() => IsSuccessful ? default : new(ErrorMessage);
}
