using System.Text;

namespace Quellin.Halvex.Services;

/// <summary>The services write in upper or lower snake case what are names here.</summary>
static class SnakeCase
{
    /// <summary><c>NumSnFriends</c> gives <c>Num_Sn_Friends</c>.</summary>
    public static string From(string name)
    {
        var text = new StringBuilder();
        foreach (char letter in name)
        {
            if (char.IsUpper(letter) && text.Length > 0) text.Append('_');
            text.Append(letter);
        }
        return text.ToString();
    }

    /// <summary><c>PATH_NOT_FOUND</c> gives <c>PathNotFound</c>.</summary>
    public static string ToName(string code)
    {
        var name = new StringBuilder();
        bool isFirst = true;
        foreach (char letter in code)
        {
            if (letter != '_') name.Append(isFirst ? char.ToUpperInvariant(letter) : char.ToLowerInvariant(letter));
            isFirst = letter == '_';
        }
        return name.ToString();
    }
}
