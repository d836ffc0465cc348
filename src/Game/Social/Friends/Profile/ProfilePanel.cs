using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Who a player is and how he has played. Another player can be made a friend, blocked, written to and reported.</summary>
public sealed class ProfilePanel : FramedPanel
{
    const float PageLeft = 272, PageTop = 74;

    readonly ProfilePictureHelper pictures;
    readonly IMessagesBetween? messages;
    readonly ProfileCard card;
    readonly ProfileStatistics statistics;
    readonly ProfileReport report;
    readonly TabBar tabs;
    readonly Label ownTitle = new("Statistics", Text.Title, Palette.Ink);
    readonly Node[] pages;

    public ProfilePanel(ProfilePictureHelper pictures, IMessagesBetween? messages = null) : base("", 900, 600)
    {
        this.pictures = pictures;
        this.messages = messages;
        LiesOverOthers = true;
        var page = new Vector2(Body.Size.X - PageLeft, Body.Size.Y - PageTop);
        card = Body.Add(new ProfileCard(Body.Size.Y), Place.TopLeft(0, 0).ByEdge);
        statistics = new(page);
        report = new(page);
        pages = messages is null ? [statistics, report] : [statistics, messages.View, report];
        string[] names = messages is null ? ["Statistics", "Report"] : ["Statistics", "Messages", "Report"];
        tabs = Body.Add(new TabBar(names, ShowPage) { Size = new(page.X, 50) }, Place.TopLeft(PageLeft, 4).ByEdge);
        Body.Add(ownTitle, Place.TopLeft(PageLeft, 28) with { Pivot = new(0, 0.5f) });
        foreach (var node in pages)
        {
            node.Size = page;
            Body.Add(node, Place.TopLeft(PageLeft, PageTop).ByEdge);
        }
        card.FriendClicked += () => FriendClicked?.Invoke();
        card.BlockClicked += isBlocked => BlockClicked?.Invoke(isBlocked);
        report.Sent += (reason, way, text) => ReportSent?.Invoke(reason, way, text);
    }

    public event Action? FriendClicked;
    public event Action<bool>? BlockClicked;

    /// <inheritdoc cref="ProfileReport.Sent"/>
    public event Action<string, string, string>? ReportSent;

    public bool KeepsReportsHere { set => report.StaysHere = value; }

    /// <summary>Another profile is shown.</summary>
    public event Action? Shown;

    /// <summary>Null before the first one.</summary>
    public UserProfileResponse? Profile { get; private set; }

    public void Show(UserProfileResponse profile)
    {
        Profile = profile;
        Open();
        Shown?.Invoke();
    }

    public void Fill(UserProfileResponse profile, bool isOwn, int experiencePercentage)
    {
        Title = profile.user.ShortName();
        card.Show(profile, isOwn, experiencePercentage, pictures);
        statistics.Show(profile);
        report.Reset();
        tabs.Active = !isOwn;
        ownTitle.Active = isOwn;
        if (!isOwn) messages?.Show(profile.user);
        tabs.Selected = 0;
        ShowPage(0);
    }

    public void Show(FriendState state) => card.Show(state);

    public void ShowBlocked(bool isBlocked)
    {
        card.IsBlocked = isBlocked;
        messages?.SetBlocked(isBlocked);
    }

    void ShowPage(int index)
    {
        for (int i = 0; i < pages.Length; i++) pages[i].Active = i == index;
    }
}
