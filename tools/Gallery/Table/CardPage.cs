using Quellin.Engine;
using Quellin.Game;

namespace Quellin.Gallery;

/// <summary>The cards of a table, with its players round them.</summary>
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

    /// <summary>As the player does it.</summary>
    protected void Tap(Card card)
    {
        var edge = card.IntoView(new(14, 50)); // its neighbour covers the rest
        Stage!.Press(edge);
        Stage.Release(edge);
    }
}
