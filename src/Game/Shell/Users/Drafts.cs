namespace Quellin.Game;

/// <summary>What the player has written but not sent yet. It is there again when he returns, however the form was closed.</summary>
public sealed class Drafts
{
    readonly Dictionary<long, ReportDraft> reports = [];
    string? owner;

    public string Feedback { get; set; } = "";

    /// <summary>The address in the feedback form. It also stays there after the message was sent.</summary>
    public string Email { get; set; } = "";

    /// <summary>Messages, by the id of the player who will get them.</summary>
    public Dictionary<long, string> Messages { get; } = [];

    /// <summary>The report about this player. It is empty if he hasn't been reported, or if the report was sent.</summary>
    public ReportDraft ReportAbout(long uid) => reports.TryGetValue(uid, out var draft) ? draft : reports[uid] = new();

    public void ForgetReport(long uid) => reports.Remove(uid);

    /// <summary>Called at each login. Somebody else mustn't read what the last player has written.</summary>
    public void KeepFor(string? uid)
    {
        if (uid != owner) Clear();
        owner = uid;
    }

    public void Clear()
    {
        Feedback = Email = "";
        Messages.Clear();
        reports.Clear();
    }
}

public sealed class ReportDraft
{
    /// <summary>The index of the reason.</summary>
    public int Reason { get; set; }

    /// <summary>How the player has cheated, starting at 1; 0 for other reasons, or if that isn't selected yet.</summary>
    public int Cheat { get; set; }

    public string Text { get; set; } = "";
}
