using System.Text;

namespace Quellin.Game;

public sealed partial class GameModel
{
    const int MostChatItems = 200, LongestChatLog = 16_000;

    /// <summary>What was written at this table since the player came.</summary>
    public List<ChatItem> chatItemList { get; } = [];

    /// <summary>The same as it came from the server, for somebody who reports a player.</summary>
    public StringBuilder chatLogs { get; } = new();

    /// <param name="log">How the server put it.</param>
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
