namespace Quellin.Protocol;

/// <summary>Short names of cards: "d2" to "dA" are 1 to 13, then come clubs, hearts and spades; "jL" and "jB" are the jokers 53 and 54.</summary>
public static class CardsHelper
{
    static readonly string[] names = ["", .. from suit in "dchs" from rank in "23456789TJQKA" select $"{suit}{rank}", "jL", "jB"];

    /// <summary>Empty for what is no card.</summary>
    public static string GetName(int cardId) => (uint)cardId < names.Length ? names[cardId] : "";

    /// <summary>No cards have one empty name.</summary>
    public static string[] GetNames(int[]? cards) => cards is { Length: > 0 } ? Array.ConvertAll(cards, GetName) : [""];
}
