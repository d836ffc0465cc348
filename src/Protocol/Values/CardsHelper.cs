namespace Quellin.Protocol;

/// <summary>
/// Short names of cards. 1 to 13 are "d2" to "dA", followed by clubs, hearts and spades; the jokers 53 and 54 are "jL" and "jB".
/// </summary>
public static class CardsHelper
{
    static readonly string[] names = ["", .. from suit in "dchs" from rank in "23456789TJQKA" select $"{suit}{rank}", "jL", "jB"];

    /// <summary>Empty if the id is no card.</summary>
    public static string GetName(int cardId) => (uint)cardId < names.Length ? names[cardId] : "";

    /// <summary>Without cards the result is a single empty name.</summary>
    public static string[] GetNames(int[]? cards) => cards is { Length: > 0 } ? Array.ConvertAll(cards, GetName) : [""];
}
