namespace Quellin.Game;

/// <summary>Goods that are paid with cash and then belong to the player for some days.</summary>
public interface ICashItem
{
    int Id { get; }
    int Price { get; }
    int Days { get; }
    bool IsNew { get; }
    bool IsOwned { get; }
    int SecondsLeft { get; }
}
