using System.Text;

namespace Quellin.Halvex.Services;

/// <summary>Converts between the snake case of the services and the names in code.</summary>
static class SnakeCase
{
    /// <summary>Converts <c>StutterLast60Seconds</c> to <c>stutter_last_60_seconds</c>.</summary>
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

    /// <summary>Converts <c>PATH_NOT_FOUND</c> to <c>PathNotFound</c>.</summary>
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
