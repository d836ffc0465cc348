using System.Net.Http.Headers;

namespace Quellin.Framework;

public enum RequestMethod { POST, GET }

/// <summary>A request that is built by chained calls. Names and values may contain any characters.</summary>
public sealed class HttpRequest(string address, RequestMethod method)
{
    readonly OrderedDictionary<string, string> parameters = [], fields = [], headers = [];
    readonly List<(string Field, byte[] Data, string Name, string Type)> files = [];
    byte[]? data;

    /// <summary>The address with all parameters.</summary>
    public string Url
    {
        get
        {
            var query = parameters.Select(parameter => $"{Escape(parameter.Key)}={Escape(parameter.Value)}");
            return parameters.Count == 0 ? address : $"{address.TrimEnd('/')}?{string.Join('&', query)}";
        }
    }

    /// <summary>Identifies the request in the log.</summary>
    public string RequestId { get; init; } = Guid.NewGuid().ToString()[^6..];

    /// <summary>Ends when there is a response or an error, before their callbacks are called.</summary>
    public Task Sending { get; set; } = Task.CompletedTask;

    internal bool IsUrgent { get; private set; }
    internal TimeSpan? TimeLimit { get; private set; }
    internal bool LogsReply { get; private set; }
    internal bool LogsLength { get; private set; }

    public HttpRequest AddParameter(string key, string value) => Then(() => parameters.Add(key, value));

    /// <summary>Says which version of the game is running on which computer. The game's own API has other parameters for this.</summary>
    public HttpRequest AddBuildInfo(BuildInfo build) => AddParameter("os", build.OperatingSystem)
        .AddParameter("version", BuildInfo.BuildNumber)
        .AddParameter("device_type", $"{BuildInfo.DeviceType}")
        .AddParameter("device_id", build.DeviceUID)
        .AddParameter("locale", build.LanguageCode);

    /// <summary>Adds a field to the body of a POST request.</summary>
    public HttpRequest AddFormField(string key, string value) => Then(() => fields.Add(key, value));

    public HttpRequest AddHeader(string key, string value) => Then(() => headers.Add(key, value));

    /// <summary>Replaces the form as the body.</summary>
    public HttpRequest AddPostData(byte[] data) => Then(() => this.data = data);

    /// <summary>Adds a file to the form.</summary>
    public HttpRequest AddBinaryData(string fieldName, byte[] data, string filename, string mimetype) =>
        Then(() => files.Add((fieldName, data, filename, mimetype)));

    /// <summary>Replaces the client's limit for this request.</summary>
    public HttpRequest SetTimeLimit(float seconds) => Then(() => TimeLimit = TimeSpan.FromSeconds(seconds));

    /// <summary>Sends the request before others that are waiting.</summary>
    public HttpRequest GoFirst() => Then(() => IsUrgent = true);

    /// <summary>Logs the address and the whole response.</summary>
    public HttpRequest EnableLog() => Then(() => LogsReply = true);

    /// <summary>Logs the address and the length of the response.</summary>
    public HttpRequest EnableBriefLog() => Then(() => LogsLength = true);

    internal HttpRequestMessage ToMessage()
    {
        var message = new HttpRequestMessage(method == RequestMethod.GET ? HttpMethod.Get : HttpMethod.Post, Url);
        if (method == RequestMethod.POST) message.Content = MakeContent();
        foreach (var (key, value) in headers)
        {
            // A line break could add further headers.
            if (value.AsSpan().ContainsAny('\r', '\n')) throw new FormatException($"The header {key} has a line break in it.");
            if (message.Headers.TryAddWithoutValidation(key, value)) continue;
            message.Content?.Headers.Remove(key);
            message.Content?.Headers.TryAddWithoutValidation(key, value);
        }
        return message;
    }

    // The server splits lists at unescaped commas and colons.
    static string Escape(string text) => Uri.EscapeDataString(text).Replace("%2C", ",").Replace("%3A", ":").Replace("%2F", "/");

    HttpContent MakeContent()
    {
        if (data != null) return new ByteArrayContent(data);
        if (files.Count == 0) return new FormUrlEncodedContent(fields.Count > 0 ? fields : [new("", "")]); // the server doesn't accept an empty body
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
