using Microsoft.AspNetCore.Http;

namespace Quellin.Server;

/// <summary>A signed HTTP call of a player.</summary>
/// <param name="Argument">The text after the colon of the name, as in "messages_between:1001"; else empty.</param>
sealed record HttpCall(Person Person, HttpRequest Request, IFormCollection Form, string Argument = "")
{
    /// <summary>The address of this server, with a slash at the end. It changes with each start, so make links for each answer.</summary>
    public string HttpBase => $"http://127.0.0.1:{Request.HttpContext.Connection.LocalPort}/";

    /// <summary>A field of the form or, if it has none of that name, of the address. Empty if there is neither.</summary>
    public string this[string field] => Form.TryGetValue(field, out var value) ? value.ToString() : Request.Query[field].ToString();
}
