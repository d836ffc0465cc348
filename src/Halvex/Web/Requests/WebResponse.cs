/*
 * Carries the result of a web request: status, text, bytes and headers. BasicWebResponse copies
 * the headers once, in its constructor, and GetHeader searches that copy, so a later change to the
 * Headers dictionary doesn't reach it.
 */
using System;
using System.Collections.Generic;
using System.Text;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Web;

public interface IWebResponse
{
    string? Text { get; }
    byte[]? Bytes { get; }

    /// <summary>0 if it is unknown.</summary>
    int Status { get; }

    Dictionary<string, string>? Headers { get; }

    /// <summary>The name isn't case-sensitive.</summary>
    string? GetHeader(string headerName);
}

public class BasicWebResponse : IWebResponse
{
    readonly Dictionary<string, string> lcHeaders = new(StringComparer.OrdinalIgnoreCase);
    byte[]? bytes;

    public BasicWebResponse(int status, string? text, byte[]? bytes, Dictionary<string, string>? headers)
    {
        Status = status;
        Text = text;
        this.bytes = bytes;
        Headers = headers;
        // Names that differ only in case share one entry and the last wins: after "ETag" and
        // "etag" only the second value is left. Null headers leave the copy empty.
        foreach (var (name, value) in headers ?? []) lcHeaders[name] = value;
    }

    public virtual string? Text { get; }
    /// <summary>
    /// Encoded from Text on the first read, then kept. An empty array counts as present.
    /// </summary>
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
