using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Adds the remaining cards to the table's header. A player who can get them for free is shown once where they are.</summary>
public sealed class TableRemainingCards(RemainingCardsController remainingCards, RemainingCardsService service,
    UserModel userModel) : ITableAddOn
{
    public bool InPractice => false;

    public void AddTo(TableScreen table)
    {
        table.Header.CardsPanel.AddRemainingCards(remainingCards);
        table.Header.Add(new PreviewTrigger(() => Preview(table.Header.CardsPanel)));
    }

    void Preview(TableCardsPanelController panel)
    {
        if (!service.HasFreeItem || service.DidViewTutorial || userModel.reconnectedWhilePlaying) return;
        service.DidViewTutorial = true;
        panel.Preview(duration: 2);
    }

    sealed class PreviewTrigger(Action preview) : Node
    {
        [SceneEvent(QuellinScenes.GameScene, SceneEventType.Shown)]
        public void OnShown() => preview();
    }
}
