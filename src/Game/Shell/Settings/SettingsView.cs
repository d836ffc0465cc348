using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>The settings in the lobby, with links to the rules and the legal texts, and the logout button.</summary>
public sealed class SettingsView : FramedPanel
{
    const float RowHeight = 70, LinkHeight = 70, LinkStep = 86, Gap = 12, Top = 8;

    readonly RulesView rules = new();
    readonly LinkButton terms, privacy, data, sharing;
    readonly float half;

    public SettingsView() : base("Settings", 900, 576)
    {
        half = Body.Size.X / 2 - 20;
        Body.Add(new Button("How to play", click: rules.Open, icon: Icon.Help) { Size = new(half, LinkHeight) }, Place.TopRight(0, Top).ByEdge);
        Body.Add(new Button("Feedback", Kind.Secondary, Feedback.Open, Icon.Edit) { Size = new(half, LinkHeight) }, Place.TopRight(0, Top + LinkStep).ByEdge);
        terms = Body.Add(new LinkButton("Terms of\nService", () => TermsClicked?.Invoke()));
        privacy = Body.Add(new LinkButton("Privacy\nPolicy", () => PrivacyClicked?.Invoke()));
        data = Body.Add(new LinkButton("Request\nmy data", () => DataClicked?.Invoke()));
        sharing = Body.Add(new LinkButton("", () => SharingClicked?.Invoke()));
        Account.Size = new(Body.Size.X, 78);
        Body.Add(Account, Place.Bottom(0).ByEdge);
        Add(rules);
        Add(Feedback);
    }

    /// <summary>The player's account, with the logout button.</summary>
    public AccountLine Account { get; } = new();

    /// <summary>The feedback form, which opens from here.</summary>
    public FeedbackView Feedback { get; } = new() { Darkens = false };

    /// <summary>Raised when the panel opens.</summary>
    public event Action? Opened;

    public event Action? TermsClicked, PrivacyClicked, DataClicked, SharingClicked;

    public void Offer(params ReadOnlySpan<Setting> settings)
    {
        for (int i = 0; i < settings.Length; i++)
            Body.Add(new SettingRow(settings[i], half, onPaper: true), Place.TopLeft(0, Top + i * RowHeight).ByEdge);
    }

    /// <param name="sharing">The text of the link to the player's choice about sharing his data; empty if he has no choice.</param>
    public void ShowLinks(bool newTerms, bool newPrivacy, bool withData, string sharing)
    {
        (terms.HasNews, privacy.HasNews) = (newTerms, newPrivacy);
        data.Active = withData;
        this.sharing.Active = sharing != "";
        this.sharing.Text = sharing;
        LayOut(2, terms, privacy);
        LayOut(3, data, this.sharing);
    }

    /// <summary>Also closes the rules and the feedback form.</summary>
    public void CloseAll()
    {
        rules.Close();
        Feedback.Close();
        Close();
    }

    // While the rules or the feedback form are open, the back button belongs to them.
    protected override bool OnBackButtonPressed() => !rules.IsOpen && !Feedback.IsOpen && base.OnBackButtonPressed();

    protected override void OnEnable() => Opened?.Invoke();
    protected override void OnDisable() => Feedback.ScreenshotImage = null;

    // A link that is alone in its row fills the row.
    void LayOut(int row, params Node[] links)
    {
        var seen = links.Where(link => link.Active).ToList();
        float width = (half - Gap * (seen.Count - 1)) / Math.Max(1, seen.Count);
        for (int i = 0; i < seen.Count; i++)
        {
            seen[i].Size = new(width, LinkHeight);
            seen[i].Place = Place.TopLeft(Body.Size.X - half + i * (width + Gap), Top + row * LinkStep).ByEdge;
        }
    }
}
