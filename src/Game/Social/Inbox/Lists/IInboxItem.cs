namespace Quellin.Game;

/// <summary>Something that one of the inbox's lists shows as a row.</summary>
public interface IInboxItem
{
    string? id { get; }
    bool IsRead { get; }
    bool IsUnread { get; }
}
