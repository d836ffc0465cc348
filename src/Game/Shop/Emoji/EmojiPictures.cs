using Quellin.Look;

namespace Quellin.Game;

/// <summary>Finds the pictures for the server's emoji ids.</summary>
public static class EmojiPictures
{
    static readonly int Sets = Enum.GetValues<EmojiSet>().Length;
    static readonly int Feelings = Enum.GetValues<Feeling>().Length;

    /// <summary>The server may know sets that this version of the game can't draw. They are not shown.</summary>
    public static bool Has(int setId) => setId >= 1 && setId <= Sets;

    public static EmojiSet SetOf(int setId) => (EmojiSet)(setId - 1);

    /// <returns>Null if the game has no such picture.</returns>
    public static (EmojiSet Set, Feeling Feeling)? Find(int emojiId)
    {
        var (setId, number) = Math.DivRem(emojiId, 10);
        return Has(setId) && number >= 1 && number <= Feelings ? (SetOf(setId), (Feeling)(number - 1)) : null;
    }
}
