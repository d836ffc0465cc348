using System.Text;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Services;

/// <summary>A request as a line for a shell, without what proves the player. Made only if somebody reads it.</summary>
sealed class CurlCall(WebRequestBase request)
{
    public override string ToString()
    {
        var line = new StringBuilder($"curl -i -X {request.Method.Verb}");
        foreach (var (name, value) in request.Headers)
        {
            string shown = WebRequestBase.IsSecret(name) ? "********" : value;
            line.Append($" -H {Quote($"{name}:{shown}")}");
        }
        if (request.Bytes != null) line.Append($" -d {Quote(request.HasPrivateBody ? $"{request.Bytes.Length} bytes" : request.Text!)}");
        return line.Append($" {Quote(request.Url)}").ToString();
    }

    // Whatever a player typed must not become a command of the shell.
    static string Quote(string text) => $"'{text.Replace("'", @"'\''")}'";
}
