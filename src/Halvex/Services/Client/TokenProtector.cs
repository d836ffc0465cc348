using System;
using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;

namespace Quellin.Halvex.Services;

/// <summary>Encrypts session tokens in files. Each data folder has its own key.</summary>
public sealed class TokenProtector(byte[] key)
{
    public const int KeySize = 32;

    /// <summary>The prefix of encrypted tokens. Plain tokens never begin with it.</summary>
    const string Mark = "p1:";

    const string NoToken = "0";
    const int NonceSize = 12, TagSize = 16, HeadSize = NonceSize + TagSize;

    volatile Known? last;

    /// <summary>Uses a random key, so only this object can decrypt its tokens.</summary>
    public TokenProtector() : this(RandomNumberGenerator.GetBytes(KeySize)) { }

    /// <returns>A text without bars, commas and line breaks.</returns>
    public string Protect(string? token)
    {
        if (string.IsNullOrEmpty(token)) return "";
        if (last is { } known && known.Token == token) return known.Text;
        byte[] plain = Encoding.UTF8.GetBytes(token);
        Span<byte> box = new byte[HeadSize + plain.Length];
        RandomNumberGenerator.Fill(box[..NonceSize]);
        using (var aes = new AesGcm(key, TagSize)) aes.Encrypt(box[..NonceSize], plain, box[HeadSize..], box[NonceSize..HeadSize]);
        last = new(token, Mark + Base64Url.EncodeToString(box)); // cached, because consecutive calls usually have the same token
        return last.Text;
    }

    /// <summary>Returns plain tokens unchanged. If a token can't be decrypted, the result is an empty one.</summary>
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
