/*
 * Gives the handler of a test command its arguments by position, as words, numbers or players; a
 * missing word or an unknown player ends in an ArgumentException, a malformed number in the
 * exception of int.Parse.
 */
using System.Globalization;

namespace Quellin.Server;

/// <summary>The words behind a test command's name.</summary>
sealed class TestArguments(People people, string[] words)
{
    public int Count => words.Length;

    public string Word(int index) =>
        index < words.Length ? words[index] : throw new ArgumentException("The test command needs more words.");

    public int Number(int index) => int.Parse(Word(index), CultureInfo.InvariantCulture);

    public Person Person(int index) => people.Find(Number(index)) ?? throw new ArgumentException($"There is no player {Word(index)}.");

    public bool Has(string word) => words.Contains(word);
}
