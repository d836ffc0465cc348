using Quellin.Engine;
using Quellin.Game;

namespace Quellin.Gallery;

/// <summary>The cards of a table, with its players around them.</summary>
abstract class CardPage(string title) : TablePage(title)
{
    protected TableCards Cards { get; private set; } = null!;
    protected Hand Hand => Cards.Hand;
    protected Pile Pile => Cards.Pile;
    protected CardDealController Dealer => Cards.CardDealController;

    protected override void OnCreate()
    {
        base.OnCreate();
        Model.StateMachine.AddTransition(FsmState.PLAY_TURN_ME, FsmEvent.CLIENT_PLAY, FsmState.WAITING_PLAY_RESPONSE);
        var seats = Scene.Add(Get<PlayerViewManager>());
        seats.SetupPlayerViews(Model.players, 0, isSpectator: false);
        Cards = Scene.Add(Get<TableCards>());
        Hand.CoversSeat += seats.CoverOwnSeat;
    }

    /// <summary>Clicks the card like a player.</summary>
    protected void Tap(Card card)
    {
        var edge = card.IntoView(new(14, 50)); // the rest is covered by the next card
        Stage!.Press(edge);
        Stage.Release(edge);
    }
}
