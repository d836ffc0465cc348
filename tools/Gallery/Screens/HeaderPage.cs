/*
 * Drives the header of a table through a fixed script: set up, then scores and trump, the cards
 * panel with its tabs, and last the table panel. The solo page runs the same Play with IsSolo
 * true, which skips the offer of remaining cards.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Game;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Gallery;

/// <summary>The header of a team game, with its two panels one after the other.</summary>
class HeaderPage(string title = "Header") : TablePage(title)
{
    HeaderController header = null!;

    public override float[] Moments => [1, 3.5f, 4.5f, 5.5f, 7];

    protected override IEnumerator<Wait> Play()
    {
        Scene.Add(Get<PlayerViewManager>()).SetupPlayerViews(Model.players, 0, isSpectator: false);
        header = Scene.Add(Get<HeaderController>());
        if (!IsSolo) OfferRemainingCards();
        header.AddTool(Icon.Settings, "Settings", () => { }, order: 0);
        header.AddTool(Icon.Chat, "People at this table", () => { }, order: 1);
        JoinTableResponse answer = new() { betAmount = 2_500, winnerPrize = 5_000, minGameLimit = -7, maxGameLimit = 7, IsPrivate = 1, IsFastPlay = 1 };
        header.TableInfo.Setup(answer, Model);
        header.InitializeHeader(answer, Model.Room);
        yield return Wait.For(1);
        var result = RoundResult.GetBlankTemplate(null);
        (result.roundScoreTeam![0].totalPoints, result.roundScoreTeam[1].totalPoints) = (3, -4);
        // Looked up by the row's position, not by its order: position 2 gets 5. Positions must be
        // 0 to 3.
        foreach (var row in result.roundScorePlayer!) row.totalPoints = new[] { 9, -2, 5, 0 }[row.position];
        header.UpdateScores(new() { result = result });
        header.SetTrump(Suits.SPADE);
        header.CardsPanel.Toggle();
        yield return Wait.For(1.2);
        header.CardsPanel.SetCards([new(11), new(3), new(13), new(6)], animate: true);
        // Leaves out 3, 10, 17 and so on up to 52, so 46 of 54 cards remain.
        header.CardsPanel.SetRemainingCards([.. Enumerable.Range(1, 54).Where(card => card % 7 != 3)]);
        yield return Wait.For(1.5);
        // The solo game is offered no remaining cards, so there may be no tabs to switch.
        if (header.CardsPanel.Find<TabBar>() is { } tabs) tabs.Selected = 1;
        yield return Wait.For(1);
        // Falls at 4.7 s, so the moments at 4.5 and 5.5 s show the tab before and after it.
        Get<RemainingCardsService>().Unlock(0);
        yield return Wait.For(1);
        header.TableInfo.Toggle();
    }

    void OfferRemainingCards()
    {
        // The panel gets the controller before the service is given its offer.
        header.CardsPanel.AddRemainingCards(Get<RemainingCardsController>());
        Get<RemainingCardsService>().Initialize([new() { Id = 19, Price = 30, Days = 3, isMain = 1 }], new() { RemainingSeconds = 600 }, alreadyBought: true);
    }
}

/// <summary>The header of a game in which everybody plays alone.</summary>
sealed class SoloHeaderPage() : HeaderPage("Header solo")
{
    protected override bool IsSolo => true;
}
