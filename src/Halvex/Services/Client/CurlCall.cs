using System.Text;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Services;

/// <summary>A request as a shell command for the log, without the player's credentials. It is created only if somebody reads it.</summary>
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

    // Quoted, so that text from players can't be executed by the shell.
    static string Quote(string text) => $"'{text.Replace("'", @"'\''")}'";
}
