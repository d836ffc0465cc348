using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>The button that opens the chat, or the list of players at the practice table, which has no chat.</summary>
public sealed class TablePeople(SocialPanel panel, GameModel game, EmojiNotifications news) : ITableAddOn
{
    public bool InPractice => true;

    public void AddTo(TableScreen table)
    {
        table.Panels.Add(panel);
        if (game.IsPractice) table.Header.AddTool(Icon.Friends, "People at this table", panel.Open, order: 1);
        else table.Header.AddTool(Icon.Chat, "Chat", panel.Open, order: 1).Add(news, Place.TopRight(4, 4));
    }
}
