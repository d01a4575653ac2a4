using System.Security.Cryptography;
using System.Text;

namespace Brisko.Plenk.Services.Protection;

/// <summary>Makes texts unreadable outside this installation, so that no backup or copied file gives them away.</summary>
/// <param name="readKey">Gives the key of 32 bytes, and is called when the first text needs it.</param>
/// <param name="readFormerKeys">Gives those of earlier texts, and is called for one that this key doesn't open.</param>
public sealed class ProtectedText(Func<byte[]> readKey, Func<IReadOnlyList<byte[]>>? readFormerKeys = null)
{
    private const string Mark = "protected:";

    private readonly Lock _lock = new();
    private byte[]? _key;

    /// <summary>Asked for again when it couldn't be read.</summary>
    private byte[] Key
    {
        get
        {
            lock (_lock)
                return _key ??= readKey();
        }
    }

    public string Protect(string text)
    {
        var plain = Encoding.UTF8.GetBytes(text);
        var output = new byte[AesGcm.NonceByteSizes.MaxSize + AesGcm.TagByteSizes.MaxSize + plain.Length];
        var (nonce, tag, cipher) = Parts(output);
        RandomNumberGenerator.Fill(nonce.Span);
        using var aes = new AesGcm(Key, tag.Length);
        aes.Encrypt(nonce.Span, plain, cipher.Span, tag.Span);
        return Mark + Convert.ToBase64String(output);
    }

    /// <returns>Null when another installation protected the text; a text that nobody protected as it is.</returns>
    public string? Unprotect(string text)
    {
        if (!IsProtected(text))
            return text;
        return Open(text, Key)
            ?? (readFormerKeys?.Invoke() ?? [])
                .Select(key => Open(text, key))
                .FirstOrDefault(static one => one != null);
    }

    /// <summary>Whether some installation has protected it.</summary>
    public static bool IsProtected(string text) => text.StartsWith(Mark, StringComparison.Ordinal);

    private static string? Open(string text, byte[] key)
    {
        try
        {
            var (nonce, tag, cipher) = Parts(Convert.FromBase64String(text[Mark.Length..]));
            var plain = new byte[cipher.Length];
            using var aes = new AesGcm(key, tag.Length);
            aes.Decrypt(nonce.Span, cipher.Span, tag.Span, plain);
            return Encoding.UTF8.GetString(plain);
        }
        catch (Exception e) when (e is CryptographicException or FormatException or ArgumentException)
        {
            return null;
        }
    }

    private static (Memory<byte> Nonce, Memory<byte> Tag, Memory<byte> Cipher) Parts(Memory<byte> bytes)
    {
        var nonceEnd = AesGcm.NonceByteSizes.MaxSize;
        var tagEnd = nonceEnd + AesGcm.TagByteSizes.MaxSize;
        return (bytes[..nonceEnd], bytes[nonceEnd..tagEnd], bytes[tagEnd..]);
    }
}
