/*
 * Tests the two auction panels, BidPanel for partners and SoloBidPanel for single players: which
 * bids can be chosen, what is sent, and when the panel closes. Open shows one of them and must run
 * before Press, Usable or Buttons, which read the current panel. Bids dispatched through
 * PlayerBidSignal are collected in sent as text, and closed counts the calls of the panel's
 * callback.
 */
using Quellin.Controls;
using static Quellin.Protocol.RankRule;

namespace Quellin.Game.Tests;

public sealed class BidPanelTests : IDisposable
{
    /// <summary>
    /// These names are paired with the panel's toggles by position. The order must follow the
    /// panel's children, and a missing name would go unnoticed, because Zip stops at the shorter
    /// list.
    /// </summary>
    static readonly string[] PartnersButtons = ["3", "4", "5", "6", "7", "none", "up", "down"];
    static readonly string[] SoloButtons = [.. Enumerable.Range(1, 12).Select(amount => $"{amount}"), "trump", "none"];

    readonly OfflineGame game = new();
    readonly List<string> sent = [];
    AuctionPanel panel = null!;
    int closed;

    /// <summary>
    /// The first number tells the kind of message: -1 is a suggestion for the partner, 0 a pass and
    /// 1 a confirmed bid. "1 3 DOWNTOWN" is thus a bid of 3 downtown.
    /// </summary>
    public BidPanelTests() => game.Get<PlayerBidSignal>().Add(bid => sent.Add($"{bid.isConfirmed} {bid.bidAmount} {(RankRule)bid.rankRule}"));

    Dictionary<string, DrawnToggle> Buttons => (panel is BidPanel ? PartnersButtons : SoloButtons).Zip(panel.Children.OfType<DrawnToggle>()).ToDictionary();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// An equal amount is allowed if the rule is higher. Over 4 uptown, a 4 can still go down or
    /// without trump; over 4 downtown, only without. So pressing 4 after "5 down" drops the chosen
    /// rule, and "Bid" disappears until another is picked.
    /// </summary>
    [Theory]
    [InlineData(false, 4, UPTOWN, "", "4 5 6 7 none up down Pass")]
    [InlineData(false, 4, UPTOWN, "4", "4 5 6 7 none down Pass")]
    [InlineData(false, 4, DOWNTOWN, "5 down 4", "4 5 6 7 none Pass")]
    [InlineData(false, 4, NOTRUMP, "5 up", "5 6 7 none up down Pass Bid")]
    [InlineData(false, 7, UPTOWN, "", "7 none Pass")]
    [InlineData(true, 10, TRUMP_SOLO, "10", "10 11 12 none Pass")]
    [InlineData(true, 10, TRUMP_SOLO, "11 trump 10", "10 11 12 none Pass")]
    [InlineData(true, 10, NOTRUMP, "11 trump", "11 12 trump none Pass Bid")]
    public void Only_higher_bids_can_be_chosen(bool isSolo, int highest, RankRule rule, string pressed, string usable)
    {
        Open(isSolo, highest, rule);
        Press(pressed);
        Assert.Equal(usable, Usable());
    }

    /// <summary>
    /// There is no "Pass" for the dealer, and the lowest amount is already chosen, so a rule is
    /// enough to bid. The partners' panel sends suggestions on the way, the solo panel only the
    /// final bid.
    /// </summary>
    [Theory]
    [InlineData(false, "3 none up down", "down", "Bid 3 downtown", "-1 3 NOT_SELECTED|-1 3 DOWNTOWN|1 3 DOWNTOWN")]
    [InlineData(true, "1 trump none", "trump", "Bid 1 with trump", "1 1 TRUMP_SOLO")]
    public void The_dealer_must_bid_when_all_others_have_passed(bool isSolo, string usable, string rule, string button, string told)
    {
        Open(isSolo, 0, NOT_SELECTED, isDealer: true);
        Assert.Equal(usable, Usable());
        Press(rule);
        game.Press(button);
        Assert.Equal((told, 1), (string.Join('|', sent), closed));
    }

    [Fact]
    public void Suggested_bids_are_shown_to_the_partner_once()
    {
        Open(isSolo: false, 4, DOWNTOWN);
        // The second 5 repeats the suggestion and isn't sent again. The 4 can't be bid downtown
        // over 4 downtown, so it goes out as NOT_SELECTED.
        Press("5 5 down 4");
        game.Press("Pass");
        Assert.Equal(["-1 5 NOT_SELECTED", "-1 5 DOWNTOWN", "-1 4 NOT_SELECTED", "0 4 NOT_SELECTED"], sent);
    }

    [Theory]
    [InlineData(0), InlineData(3)]
    public void The_bid_panel_closes_without_a_bid_after_the_time_limit(int seconds)
    {
        Open(isSolo: true, 0, NOT_SELECTED, seconds: seconds);
        // Open has already run 0.6 seconds, so the limit has surely passed after this. With a
        // limit of 0 the panel must close by itself within Open.
        game.Run(seconds);
        Assert.Equal((false, 1, 0), (panel.IsOpen, closed, sent.Count));
    }

    [Theory, InlineData(0.15, 0), InlineData(0.3, 1)]
    public void Who_waits_with_the_pointer_on_a_button_can_press_it_as_soon_as_it_is_visible(double seconds, int bids)
    {
        // Opened first only to learn where the button stands. The pointer then moves there while
        // the panel is hidden, so no movement follows that could tell the button about it.
        Open(isSolo: false, 0, NOT_SELECTED);
        var pass = panel.Children.OfType<Button>().First().Middle;
        panel.Hide();
        game.Run(1);
        game.Stage.Move(pass);
        panel.Show(15, NOT_SELECTED, 0, isDealer: false, null);
        game.Run(seconds);
        game.Tap(pass);
        Assert.Equal(bids, sent.Count);
    }

    [Fact]
    public void A_question_fades_in_from_its_first_frame()
    {
        panel = game.Show<BidPanel>();
        panel.Show(15, NOT_SELECTED, 0, isDealer: false, null);
        // Read before any frame has run: a panel that starts opaque would flash once before it
        // fades in.
        Assert.Equal(0, panel.Alpha);
    }

    void Open(bool isSolo, int highest, RankRule rule, bool isDealer = false, int seconds = 15)
    {
        panel = isSolo ? game.Show<SoloBidPanel>() : game.Show<BidPanel>();
        panel.Show(seconds, rule, highest, isDealer, () => closed++);
        // Gives the panel time to fade in, since its buttons don't take a tap at once.
        game.Run(0.6);
    }

    void Press(string buttons)
    {
        foreach (string button in buttons.Split(' ', StringSplitOptions.RemoveEmptyEntries)) game.Tap(Buttons[button]);
    }

    /// <summary>
    /// Toggles come first, then the plain buttons by their first word, so "Bid 3 downtown" is
    /// listed as "Bid". The expected texts depend on this order.
    /// </summary>
    string Usable() => string.Join(' ', Buttons.Where(button => button.Value.InUse).Select(button => button.Key)
        .Concat(panel.Children.OfType<Button>().Where(button => button.InUse).Select(button => button.Text.Split(' ')[0])));
}
