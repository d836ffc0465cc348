using Quellin.Engine;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The inbox in the lobby, with the number of unread messages on its button.</summary>
public sealed class LobbyInbox(InboxPanel panel, UserModel userModel, CheckMessageBoxSuccessSignal unreadChanged) : ILobbyAddOn
{
    public void AddTo(FancyLobbyView lobby)
    {
        lobby.Panels.Add(panel);
        var button = new FooterButton(Icon.Inbox, "Inbox", () => panel.Show(InboxMode.NONE));
        button.Listen(unreadChanged, SetData);
        SetData(userModel.numberOfUnreadMessages);
        lobby.FooterLeft.Put(button, order: 1);

        void SetData(int count) => button.News = count > 0 ? $"{count}" : "";
    }
}

/// <summary>At a table only <see cref="OpenInboxSignal"/> opens the inbox. A message's button may lead to another table.</summary>
public sealed class TableInbox(InboxPanel panel, GameModel game, OpenInboxSignal openInbox, JoinTableSignal joinedTable) : ITableAddOn
{
    long here = game.tableId;

    public bool InPractice => false;

    public void AddTo(TableScreen table)
    {
        table.Panels.Add(panel);
        table.Listen(openInbox, () => panel.Show(InboxMode.NOTIFICATION_LIST));
        table.Listen(joinedTable, OnJoinedTable);
    }

    // After a lost connection the player joins the same table again, and goes on reading.
    void OnJoinedTable(JoinTableResponse table)
    {
        if (table.tableID != here) panel.Close();
        here = table.tableID;
    }
}

/// <summary>Opens a message that the player has left unread.</summary>
public sealed class UnreadMessageOnArrival(Stage stage, UserModel userModel) : IArrivalStep
{
    public float TimeLimit => 0;

    public void Show(Action done)
    {
        if (userModel.HasAutoMessage && stage.Root.Find<InboxPanel>() is { } panel)
            panel.Show(InboxMode.MESSAGE, userModel.ConsumeAutoOpenMessage(), done);
        else done();
    }
}
