using System.Text;

namespace Quellin.Game;

public sealed partial class GameModel
{
    const int MostChatItems = 200, LongestChatLog = 16_000;

    /// <summary>The messages since the player joined the table.</summary>
    public List<ChatItem> chatItemList { get; } = [];

    /// <summary>The same messages as the server sent them, for reports about a player.</summary>
    public StringBuilder chatLogs { get; } = new();

    /// <param name="log">The message as the server sent it.</param>
    public void AddChat(ChatItem item, string log)
    {
        if (chatItemList.Count == MostChatItems) chatItemList.RemoveAt(0);
        chatItemList.Add(item);
        chatLogs.Append(log).Append(", ");
        if (chatLogs.Length > LongestChatLog) chatLogs.Remove(0, chatLogs.Length - LongestChatLog);
    }

    void ForgetChat()
    {
        chatItemList.Clear();
        chatLogs.Clear();
    }
}
