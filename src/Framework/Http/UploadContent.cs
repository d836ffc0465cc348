/*
 * Wraps a request's body and writes it in pieces, reporting after each which share has gone out;
 * WWWHttpClient.Fetch puts it in place of the message's content.
 */
using System.Net;

namespace Quellin.Framework;

/// <summary>The body of a request. It reports which share of it has been sent.</summary>
sealed class UploadContent : HttpContent
{
    const int PieceSize = 64 * 1024;

    readonly HttpContent body;
    readonly Action<float> progress;

    public UploadContent(HttpContent body, Action<float> progress)
    {
        this.body = body;
        this.progress = progress;
        // Without these the server wouldn't learn the content type.
        foreach (var (name, values) in body.Headers) Headers.TryAddWithoutValidation(name, values);
    }

    protected override async Task SerializeToStreamAsync(Stream stream, TransportContext? context)
    {
        byte[] bytes = await body.ReadAsByteArrayAsync();
        int sent = 0;
        // A body of 150,000 bytes reports about 0.44, 0.87 and 1; an empty one has no pieces, so
        // nothing is divided by zero.
        foreach (byte[] piece in bytes.Chunk(PieceSize))
        {
            await stream.WriteAsync(piece);
            sent += piece.Length;
            progress((float)sent / bytes.Length);
        }
    }

    protected override bool TryComputeLength(out long length)
    {
        length = body.Headers.ContentLength ?? 0;
        return body.Headers.ContentLength != null;
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing) body.Dispose();
        base.Dispose(disposing);
    }
}
