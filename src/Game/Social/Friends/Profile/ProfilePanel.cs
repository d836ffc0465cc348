/*
 * Shows one player's profile: a card at the left and, beside it, three pages that share one place.
 * Show stores the response, opens the panel and raises Shown; ProfilePanelMediator answers by
 * calling Fill with what it has looked up, so Show alone leaves the content unchanged. Tabs switch
 * the pages through ShowPage, and clicks on the card or in the report form leave the panel as
 * events.
 */
using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>A player's profile, with his statistics. Other players can also be befriended, blocked, reported and written to.</summary>
public sealed class ProfilePanel : FramedPanel
{
    const float PageLeft = 272, PageTop = 74;

    readonly ProfilePictureHelper pictures;
    readonly InboxMessagesBetweenScroller messages;
    readonly ProfileCard card;
    readonly ProfileStatistics statistics;
    readonly ProfileReport report;
    readonly TabBar tabs;
    readonly Label ownTitle = new("Statistics", Text.Title, Palette.Ink);

    public ProfilePanel(ProfilePictureHelper pictures, InboxMessagesBetweenScroller messages) : base("", 900, 600)
    {
        this.pictures = pictures;
        this.messages = messages;
        LiesOverOthers = true;
        var page = new Vector2(Body.Size.X - PageLeft, Body.Size.Y - PageTop);
        card = Body.Add(new ProfileCard(Body.Size.Y), Place.TopLeft(0, 0).ByEdge);
        statistics = new(page);
        report = new(page);
        messages.OnPaper = true;
        tabs = Body.Add(new TabBar(["Statistics", "Messages", "Report"], ShowPage) { Size = new(page.X, 50) },
            Place.TopLeft(PageLeft, 4).ByEdge);
        Body.Add(ownTitle, Place.TopLeft(PageLeft, 28) with { Pivot = new(0, 0.5f) });
        // All three pages get the same size and place, so they would cover each other if ShowPage
        // didn't keep just the selected one visible.
        foreach (var node in new Node[] { statistics, messages, report })
        {
            node.Size = page;
            Body.Add(node, Place.TopLeft(PageLeft, PageTop).ByEdge);
        }
        card.FriendClicked += () => FriendClicked?.Invoke();
        card.BlockClicked += isBlocked => BlockClicked?.Invoke(isBlocked);
        report.Sent += (reason, cheat, text) => ReportSent?.Invoke(reason, cheat, text);
    }

    public event Action? FriendClicked;
    public event Action<bool>? BlockClicked;

    /// <inheritdoc cref="ProfileReport.Sent"/>
    public event Action<string, string, string>? ReportSent;

    public bool KeepsReportsHere { set => report.StaysHere = value; }

    /// <summary>Raised when the panel has opened with a profile.</summary>
    public event Action? Shown;

    /// <summary>Null until the first profile is shown.</summary>
    public UserProfileResponse? Profile { get; private set; }

    public void Show(UserProfileResponse profile)
    {
        // Must be set before Shown is raised, because the handler reads Profile to fill the panel.
        Profile = profile;
        Open();
        Shown?.Invoke();
    }

    /// <param name="draft">The report that the player has begun to write about this user.</param>
    public void Fill(UserProfileResponse profile, bool isOwn, int experiencePercentage, ReportDraft draft)
    {
        Title = profile.user.ShortName();
        card.Show(profile, isOwn, experiencePercentage, pictures);
        statistics.Show(profile);
        report.Show(draft);
        // The player's own profile has a plain title in place of the tabs, which leaves him on the
        // statistics.
        tabs.Active = !isOwn;
        ownTitle.Active = isOwn;
        // Clears the block state left by the previous profile. The mediator sets the real one
        // right after Fill.
        card.IsBlocked = false;
        messages.ChangeViewBasedOnBlock(blocked: false);
        tabs.Selected = 0;
        ShowPage(0);
    }

    public void Show(FriendState state) => card.Show(state);

    public void ShowOwnBalance(User user) => card.ShowOwnBalance(user);

    public void ShowFriendCount(int count) => card.ShowFriendCount(count);

    public void ShowBlocked(bool isBlocked)
    {
        card.IsBlocked = isBlocked;
        messages.ChangeViewBasedOnBlock(isBlocked);
    }

    /// <summary>
    /// The index follows the order of the tab names: 0 is statistics, 1 messages, 2 report. Page 1
    /// needs a Profile.
    /// </summary>
    void ShowPage(int index)
    {
        statistics.Active = index == 0;
        report.Active = index == 2;
        if (index == 1) messages.ShowForProfilePanel(Profile!.user);
        else messages.Hide();
    }
}
