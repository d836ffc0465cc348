namespace Quellin.Game;

/// <summary>The part of Facebook that the game uses: its dialogs and its Graph API.</summary>
public interface IFacebookSdk
{
    bool IsInitialized { get; }

    /// <summary>Null while nobody is signed in.</summary>
    FacebookToken? Token { get; }

    void Init(Action done);

    /// <summary>Signs in. If somebody is signed in already, it asks him for the missing permissions.</summary>
    void LogIn(IReadOnlyCollection<string> permissions, Action<FacebookResult> done);

    void LogOut();

    /// <param name="form">The fields of a POST request; null for a GET request.</param>
    void CallGraph(string path, Dictionary<string, string>? form, Action<FacebookResult> done);

    void SendAppRequest(AppRequest request, Action<FacebookResult> done);

    /// <summary>The base address of the Graph API, which also serves profile pictures.</summary>
    string GraphHost { get; }

    void SetDataProcessingOptions(string[] options, int country, int state);
}

/// <summary>A request that the player sends to his Facebook friends.</summary>
/// <param name="To">Empty if the player selects the recipients.</param>
/// <param name="Object">Null for a plain message.</param>
/// <param name="Data">Passed on to the recipient's game.</param>
public sealed record AppRequest(string Message, string Title, IReadOnlyCollection<string> To, AppRequestObject? Object = null, string Data = "");

public sealed record AppRequestObject(OGActionType Action, string Id);

/// <summary>What an app request does with its object.</summary>
public enum OGActionType { Send, AskFor }

public sealed record FacebookToken(string Text, string UserId, IReadOnlyCollection<string> Permissions);

/// <param name="Error">Null if there was none.</param>
/// <param name="Text">The body of the response.</param>
/// <param name="RequestId">The id of the app request that was sent; empty in all other cases.</param>
/// <param name="To">The recipients of the app request.</param>
public sealed record FacebookResult(string? Error = null, bool IsCancelled = false, string Text = "", string RequestId = "",
    IReadOnlyCollection<string>? To = null)
{
    public static FacebookResult Cancelled { get; } = new(IsCancelled: true);
}
