namespace Quellin.Engine.Tests;

public class AlphabetTests
{
    [Fact]
    public void Names_are_sorted_regardless_of_case_and_accents()
    {
        string[] names = ["Zoe", "anna", "Élodie", "Emil", "ömer", "Otto", "Иван"];
        Assert.Equal(["anna", "Élodie", "Emil", "ömer", "Otto", "Zoe", "Иван"], names.Reverse().OrderBy(Alphabet.KeyOf, StringComparer.Ordinal));
    }
}
