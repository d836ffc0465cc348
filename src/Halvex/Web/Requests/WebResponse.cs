using System;
using System.Collections.Generic;
using System.Text;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Web;

public interface IWebResponse
{
    string? Text { get; }
    byte[]? Bytes { get; }

    /// <summary>Zero when nobody knows.</summary>
    int Status { get; }

    Dictionary<string, string>? Headers { get; }

    /// <summary>Whatever the case of its letters.</summary>
    string? GetHeader(string headerName);
}

public class BasicWebResponse : IWebResponse
{
    readonly Dictionary<string, string> lcHeaders = new(StringComparer.OrdinalIgnoreCase);
    byte[]? bytes;

    public BasicWebResponse(int status, string? text, byte[]? bytes, Dictionary<string, string>? headers)
    {
        (Status, Text, this.bytes, Headers) = (status, text, bytes, headers);
        foreach (var (name, value) in headers ?? []) lcHeaders[name] = value;
    }

    public virtual string? Text { get; }
    public virtual byte[]? Bytes => bytes ??= Text == null ? null : Encoding.UTF8.GetBytes(Text);
    public virtual int Status { get; }
    public virtual Dictionary<string, string>? Headers { get; }

    public virtual string? GetHeader(string headerName) => Preconditions.NotNull(headerName, "headerName") ? lcHeaders.GetValueOrDefault(headerName) : null;

    public override string ToString()
    {
        var text = new StringBuilder();
        foreach (var (name, value) in Headers ?? []) text.Append($"response.header: {name} = {value}\n");
        return text.Append($"response.Status = {Status}\nresponse.Text = {Text}\n").ToString();
    }
}
