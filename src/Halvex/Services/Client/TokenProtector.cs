using System;
using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;

namespace Quellin.Halvex.Services;

/// <summary>Keeps session tokens unreadable in files. The key is the program's own, one for each data folder.</summary>
public sealed class TokenProtector(byte[] key)
{
    public const int KeySize = 32;

    /// <summary>No token begins with it.</summary>
    const string Mark = "p1:";

    const string NoToken = "0";
    const int NonceSize = 12, TagSize = 16, HeadSize = NonceSize + TagSize;

    volatile Known? last;

    /// <summary>What this one protects can be read as long as it lives.</summary>
    public TokenProtector() : this(RandomNumberGenerator.GetBytes(KeySize)) { }

    /// <summary>A text without bars, commas and line breaks.</summary>
    public string Protect(string? token)
    {
        if (string.IsNullOrEmpty(token)) return "";
        if (last is { } known && known.Token == token) return known.Text;
        byte[] plain = Encoding.UTF8.GetBytes(token);
        Span<byte> box = new byte[HeadSize + plain.Length];
        RandomNumberGenerator.Fill(box[..NonceSize]);
        using (var aes = new AesGcm(key, TagSize)) aes.Encrypt(box[..NonceSize], plain, box[HeadSize..], box[NonceSize..HeadSize]);
        last = new(token, Mark + Base64Url.EncodeToString(box)); // many calls in a row are one player's
        return last.Text;
    }

    /// <summary>What isn't protected is the token itself; what can't be read any more is no token.</summary>
    public string Unprotect(string text)
    {
        if (text == "") return NoToken;
        if (!text.StartsWith(Mark, StringComparison.Ordinal)) return text;
        try
        {
            ReadOnlySpan<byte> box = Base64Url.DecodeFromChars(text.AsSpan(Mark.Length));
            if (box.Length < HeadSize) return NoToken;
            byte[] plain = new byte[box.Length - HeadSize];
            using (var aes = new AesGcm(key, TagSize)) aes.Decrypt(box[..NonceSize], box[HeadSize..], box[NonceSize..HeadSize], plain);
            return Encoding.UTF8.GetString(plain);
        }
        catch (Exception e) when (e is FormatException or CryptographicException) { return NoToken; }
    }

    sealed record Known(string Token, string Text);
}
