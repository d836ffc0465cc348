using System.Globalization;
using System.Text;

namespace Quellin.Game;

/// <summary>Lists of texts as they go to the store's plug-in and come back: each one in Base64, with lines between them.</summary>
public static class StringHelper
{
    const char Separator = '|';
    const string Missing = "__null__";

    public static string ToStringRepresentation(params IEnumerable<string?> items) =>
        string.Join(Separator, items.Select(item => Convert.ToBase64String(Encoding.UTF8.GetBytes(item ?? Missing))));

    /// <exception cref="FormatException">A part is no Base64.</exception>
    public static string?[] ToObjectsFromStringRepresentation(string text) =>
        Array.ConvertAll(text.Split(Separator), part => Encoding.UTF8.GetString(Convert.FromBase64String(part)) is var item && item == Missing ? null : item);

    public static ErrorCode ToErrorCodeFromString(string? text) =>
        int.TryParse(text, CultureInfo.InvariantCulture, out int code) && Enum.IsDefined((ErrorCode)code) ? (ErrorCode)code : ErrorCode.UnknownError;

    internal static bool ToBool(string? text) => string.Equals(text, "True", StringComparison.OrdinalIgnoreCase);
}
