/*
 * Checks that the keys of Alphabet.KeyOf, compared by their bare character values, put Latin names
 * before Cyrillic and Korean ones.
 */
namespace Quellin.Engine.Tests;

public class AlphabetTests
{
    [Fact]
    public void Names_are_sorted_regardless_of_case_and_accents()
    {
        string[] names = ["Zoe", "anna", "Élodie", "Emil", "ömer", "Otto", "Иван", "강수", "김민"];
        Assert.Equal(["anna", "Élodie", "Emil", "ömer", "Otto", "Zoe", "Иван", "강수", "김민"], names.Reverse().OrderBy(Alphabet.KeyOf, StringComparer.Ordinal));
    }
}
