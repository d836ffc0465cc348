namespace Quellin.Game;

/// <summary>An item that is paid with cash and then owned for some days.</summary>
public interface ICashItem
{
    int Id { get; }
    int Price { get; }
    int Days { get; }
    bool IsNew { get; }
    bool IsOwned { get; }
    int SecondsLeft { get; }
}
