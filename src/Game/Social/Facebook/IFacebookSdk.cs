namespace Quellin.Game;

/// <summary>What the game needs of Facebook itself: its dialogs and its graph.</summary>
public interface IFacebookSdk
{
    bool IsInitialized { get; }

    /// <summary>Null while nobody is signed in.</summary>
    FacebookToken? Token { get; }

    void Init(Action done);

    /// <summary>Signs in, or asks who is signed in for further permissions.</summary>
    void LogIn(IReadOnlyCollection<string> permissions, Action<FacebookResult> done);

    void LogOut();

    /// <param name="form">Null to read; otherwise these fields are posted.</param>
    void CallGraph(string path, Dictionary<string, string>? form, Action<FacebookResult> done);

    void SendAppRequest(AppRequest request, Action<FacebookResult> done);

    /// <summary>Where pictures are.</summary>
    string GraphHost { get; }

    void SetDataProcessingOptions(string[] options, int country, int state);
}

/// <summary>What the player sends to friends, who get it at Facebook.</summary>
/// <param name="To">Empty if the player selects the recipients.</param>
/// <param name="Object">Null if it is only a message.</param>
/// <param name="Data">For the game of the recipient.</param>
public sealed record AppRequest(string Message, string Title, IReadOnlyCollection<string> To, AppRequestObject? Object = null, string Data = "");

public sealed record AppRequestObject(OGActionType Action, string Id);

/// <summary>What an app request does with its object.</summary>
public enum OGActionType { Send, AskFor }

public sealed record FacebookToken(string Text, string UserId, IReadOnlyCollection<string> Permissions);

/// <param name="Error">Null if there was none.</param>
/// <param name="Text">The whole answer.</param>
/// <param name="RequestId">Of an app request.</param>
/// <param name="To">Who got it.</param>
public sealed record FacebookResult(string? Error = null, bool IsCancelled = false, string Text = "", string RequestId = "",
    IReadOnlyCollection<string>? To = null)
{
    public static FacebookResult Cancelled { get; } = new(IsCancelled: true);
}
