using System.Text;

namespace Quellin.Halvex.Services;

/// <summary>The services write in upper or lower snake case what are names here.</summary>
static class SnakeCase
{
    /// <summary><c>StutterLast60Seconds</c> gives <c>stutter_last_60_seconds</c>.</summary>
    public static string From(string name)
    {
        var text = new StringBuilder();
        for (int i = 0; i < name.Length; i++)
        {
            bool isFirstDigit = i > 0 && char.IsDigit(name[i]) && !char.IsDigit(name[i - 1]);
            if (i > 0 && (char.IsUpper(name[i]) || isFirstDigit)) text.Append('_');
            text.Append(char.ToLowerInvariant(name[i]));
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
