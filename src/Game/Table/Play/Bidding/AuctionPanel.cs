/*
 * Lets the player put a bid together from two toggle groups, an amount and a rank rule, and sends
 * it through the bid signal. Show stores the highest bid so far, clears the last choice, disables
 * what can't outbid it and opens the panel. From then on a chosen amount decides which rules stay
 * usable, and each new choice passes through OnSelected, which subclasses can extend. The Bid and
 * Pass buttons both end in Decide, which closes the panel before it sends. Subclasses supply the
 * amounts and rules and must place the toggles themselves.
 */
using Quellin.Controls;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>
/// A panel on which the player makes a bid from an amount and a rule. Choices that can't outbid the others are disabled; the server decides
/// whether a bid is valid.
/// </summary>
public abstract class AuctionPanel : ChoicePanel
{
    /// <param name="InBid">The rule's name within "Bid 5 …".</param>
    protected sealed record Rule(RankRule RankRule, string Name, string InBid, Icon Icon);

    readonly PlayerBidSignal playerBid;
    readonly IAudioManager audio;
    readonly UserModel userModel;
    /// <summary>
    /// In ascending order and not empty: a forced dealer gets the first entry, and the last one
    /// counts as the highest possible bid. Index i here belongs to AmountButtons[i], just as
    /// rules[i] belongs to RuleButtons[i].
    /// </summary>
    readonly int[] amounts;
    readonly Rule[] rules;
    readonly ToggleGroup amountGroup = new(), ruleGroup = new();
    readonly Button passButton, bidButton;
    int highestBid;
    RankRule highestRule;

    protected AuctionPanel(float height, CountDownTimer timer, PlayerBidSignal playerBid, IAudioManager audio, UserModel userModel,
        int[] amounts, Rule[] rules) :
        base("", height, timer)
    {
        this.playerBid = playerBid;
        this.audio = audio;
        this.userModel = userModel;
        this.amounts = amounts;
        this.rules = rules;
        // The toggles have no size yet and aren't on the panel. The subclass's constructor passes
        // them to AddInRow, which does both.
        AmountButtons = Array.ConvertAll(amounts, amount =>
            new DrawnToggle(0, 0, (canvas, area, on, press) => DrawAmount(canvas, area, amount, on, press), amountGroup)
            {
                Name = $"{amount}"
            });
        RuleButtons = Array.ConvertAll(rules, rule =>
            new DrawnToggle(0, 0, (canvas, area, on, press) => DrawRule(canvas, area, rule, on, press), ruleGroup) { Name = rule.Name });
        // Pass takes one of three columns and Bid the other two. A top of height - 74 with a
        // height of 54 leaves 20 below the buttons.
        AddInRow(passButton = new("Pass", Kind.Ghost, PassButtonPressed), 0, 3, height - 74, 54);
        AddInRow(bidButton = new("Bid", Kind.Go, BidButtonPressed), 1, 3, height - 74, 54, span: 2);
        // A cleared group reports no chosen toggle. Ignoring that keeps ForgetChoice from counting
        // as a selection, which BidPanel would send to the server.
        amountGroup.Changed += chosen => { if (chosen != null) OnAmountSelected(); };
        ruleGroup.Changed += chosen => { if (chosen != null) OnSelected(); };
    }

    protected DrawnToggle[] AmountButtons { get; }
    protected DrawnToggle[] RuleButtons { get; }

    /// <summary>0 if none is selected.</summary>
    protected int SelectedAmount => Array.IndexOf(AmountButtons, amountGroup.Chosen) is >= 0 and var chosen ? amounts[chosen] : 0;

    protected RankRule SelectedRule => ChosenRule?.RankRule ?? RankRule.NOT_SELECTED;

    protected virtual MakeBidRequest Pass => MakeBidRequest.Pass();

    /// <summary>
    /// With nothing chosen IndexOf gives -1, so the result is null and SelectedRule becomes
    /// NOT_SELECTED.
    /// </summary>
    Rule? ChosenRule => Array.IndexOf(RuleButtons, ruleGroup.Chosen) is >= 0 and var chosen ? rules[chosen] : null;

    /// <param name="isDealer">The dealer can't pass when nobody else has bid.</param>
    public void Show(int seconds, RankRule highestRule, int highestBid, bool isDealer, Action? onClose)
    {
        this.highestRule = highestRule;
        this.highestBid = highestBid;
        bool isForced = isDealer && highestBid <= 0;
        ForgetChoice();
        Title = $"Choose your bid, {userModel.user.ShortName()}";
        passButton.Usable = !isForced;
        // Tested with NOTRUMP, the rule worth most, so an amount stays usable if at least one rule
        // could win with it. After 5 DOWNTOWN, 5 is usable but 4 isn't; after 5 NOTRUMP, the
        // lowest usable amount is 6.
        for (int i = 0; i < amounts.Length; i++) AmountButtons[i].Usable = isForced ? i == 0 : Outbids(amounts[i], RankRule.NOTRUMP);
        // No amount is chosen yet, so the highest one is assumed. If the bid already stands at
        // that amount, NOTRUMP is the one rule left.
        for (int i = 0; i < rules.Length; i++) RuleButtons[i].Usable = amounts[^1] > highestBid || rules[i].RankRule == RankRule.NOTRUMP;
        if (isForced) AmountButtons[0].On = true;
        Open(seconds, onClose);
    }

    /// <summary>
    /// The leading 1 marks a confirmed bid; BidPanel sends -1 for a mere selection and 0 for a
    /// pass.
    /// </summary>
    public void BidButtonPressed() => Decide(new(1, (int)SelectedRule, SelectedAmount), "Bid");

    public void PassButtonPressed() => Decide(Pass, "Pass");

    protected void Send(MakeBidRequest bid) => playerBid.Dispatch(bid);

    /// <summary>Called when the player selects another amount or rule.</summary>
    protected virtual void OnSelected() => ShowBid();

    void ShowBid()
    {
        // A rule may be chosen before an amount, so both are checked. Amount 5 with uptown reads
        // "Bid 5 uptown", while a rule alone leaves the text at "Bid".
        bidButton.Usable = SelectedAmount > 0 && ChosenRule != null;
        bidButton.Text = SelectedAmount > 0 ? $"Bid {SelectedAmount} {ChosenRule?.InBid}" : "Bid";
    }

    void OnAmountSelected()
    {
        for (int i = 0; i < rules.Length; i++) RuleButtons[i].Usable = Outbids(SelectedAmount, rules[i].RankRule);
        // Happens before OnSelected, so that neither the button nor a sent selection combines the
        // new amount with a rule that can't win at it.
        if (ruleGroup.Chosen is { Usable: false }) ruleGroup.Clear();
        OnSelected();
    }

    /// <summary>
    /// For equal amounts the rule must be worth strictly more. After 5 UPTOWN, 5 DOWNTOWN wins (1
    /// &gt; 0), but another 5 UPTOWN doesn't.
    /// </summary>
    bool Outbids(int amount, RankRule rule) => amount > highestBid || amount == highestBid && Worth(rule) > Worth(highestRule);

    void Decide(MakeBidRequest bid, string sound)
    {
        // Runs the onClose callback before the bid is dispatched. The bid was built by the caller,
        // so closing can't change it.
        Hide();
        Send(bid);
        audio.PlaySfx(sound);
    }

    void ForgetChoice()
    {
        amountGroup.Clear();
        ruleGroup.Clear();
        ShowBid();
    }

    // Decides between two bids for the same amount.
    static int Worth(RankRule rule) => rule switch
    {
        RankRule.UPTOWN or RankRule.TRUMP_SOLO or RankRule.NOT_SELECTED => 0,
        RankRule.DOWNTOWN => 1,
        RankRule.NOTRUMP => 2
    };

    static void DrawAmount(SKCanvas canvas, SKRect area, int amount, bool on, Press press)
    {
        var ink = Buttons.Key(canvas, area, 16, on ? Kind.Primary : Kind.Secondary, press);
        // The larger text is for BidPanel's keys, which are 62 high; SoloBidPanel's are 48 and get
        // the smaller one.
        Text.Center(canvas, $"{amount}", Buttons.Face(area, press), area.Height > 50 ? Text.Title : Text.Heading, ink);
    }

    static void DrawRule(SKCanvas canvas, SKRect area, Rule rule, bool on, Press press) =>
        Buttons.Draw(canvas, area, rule.Name, on ? Kind.Primary : Kind.Secondary, press, rule.Icon);
}
