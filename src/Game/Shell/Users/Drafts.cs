namespace Quellin.Game;

/// <summary>What the player has written but not sent yet. It is there again when he returns, however the form was closed.</summary>
public sealed class Drafts
{
    public string Feedback { get; set; } = "";

    /// <summary>Messages, by the id of the player who will get them.</summary>
    public Dictionary<long, string> Messages { get; } = [];

    /// <summary>Reports, by the id of the reported player.</summary>
    public Dictionary<long, ReportDraft> Reports { get; } = [];

    public void Clear()
    {
        Feedback = "";
        Messages.Clear();
        Reports.Clear();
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
