using System.Net.Http.Headers;

namespace Quellin.Framework;

public enum RequestMethod { POST, GET }

/// <summary>A request that is put together by calls in a row. Names and values arrive as they are given, whatever signs they hold.</summary>
public sealed class HttpRequest(string address, RequestMethod method)
{
    readonly OrderedDictionary<string, string> parameters = [], fields = [], headers = [];
    readonly List<(string Field, byte[] Data, string Name, string Type)> files = [];
    byte[]? data;

    /// <summary>The address with all parameters.</summary>
    public string Url => parameters.Count == 0 ? address : $"{address.TrimEnd('/')}?{string.Join('&', parameters.Select(each => $"{Escape(each.Key)}={Escape(each.Value)}"))}";

    /// <summary>Ties the lines of the log together.</summary>
    public string RequestId { get; init; } = Guid.NewGuid().ToString()[^6..];

    internal bool LogsReply { get; private set; }
    internal bool LogsLength { get; private set; }

    public HttpRequest AddParameter(string key, string value) => Then(() => parameters.Add(key, value));

    /// <summary>For a POST.</summary>
    public HttpRequest AddFormField(string key, string value) => Then(() => fields.Add(key, value));

    public HttpRequest AddHeader(string key, string value) => Then(() => headers.Add(key, value));

    /// <summary>Takes the place of the form.</summary>
    public HttpRequest AddPostData(byte[] data) => Then(() => this.data = data);

    /// <summary>Adds a file to the form.</summary>
    public HttpRequest AddBinaryData(string fieldName, byte[] data, string filename, string mimetype) => Then(() => files.Add((fieldName, data, filename, mimetype)));

    /// <summary>Logs the address and the whole reply.</summary>
    public HttpRequest EnableLog() => Then(() => LogsReply = true);

    /// <summary>Logs the address and the reply's length.</summary>
    public HttpRequest EnableBriefLog() => Then(() => LogsLength = true);

    internal HttpRequestMessage ToMessage()
    {
        var message = new HttpRequestMessage(method == RequestMethod.GET ? HttpMethod.Get : HttpMethod.Post, Url);
        if (method == RequestMethod.POST) message.Content = MakeContent();
        foreach (var (key, value) in headers)
        {
            if (value.AsSpan().ContainsAny('\r', '\n')) throw new FormatException($"The header {key} has a line break in it."); // it could hide others
            if (message.Headers.TryAddWithoutValidation(key, value)) continue;
            message.Content?.Headers.Remove(key);
            message.Content?.Headers.TryAddWithoutValidation(key, value);
        }
        return message;
    }

    // The server reads lists by their commas and colons.
    static string Escape(string text) => Uri.EscapeDataString(text).Replace("%2C", ",").Replace("%3A", ":").Replace("%2F", "/");

    HttpContent MakeContent()
    {
        if (data != null) return new ByteArrayContent(data);
        if (files.Count == 0) return new FormUrlEncodedContent(fields.Count > 0 ? fields : [new("", "")]); // the server wants a form in any case
        var form = new MultipartFormDataContent();
        foreach (var (key, value) in fields) form.Add(new StringContent(value), key);
        foreach (var file in files)
            form.Add(new ByteArrayContent(file.Data) { Headers = { ContentType = new MediaTypeHeaderValue(file.Type) } }, file.Field, file.Name);
        return form;
    }

    HttpRequest Then(Action change)
    {
        change();
        return this;
    }
}
