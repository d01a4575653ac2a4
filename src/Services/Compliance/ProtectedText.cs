using System.Security.Cryptography;
using System.Text;

namespace Brisko.Plenk.Services.Compliance;

/// <summary>Makes texts unreadable outside this installation, so that no backup or copied file gives them away.</summary>
public sealed class ProtectedText(string deviceUniqueIdentifier)
{
    private const string Mark = "protected:";

    private readonly byte[] _key = SHA256.HashData(Encoding.UTF8.GetBytes("protected text " + deviceUniqueIdentifier));

    public string Protect(string text)
    {
        var plain = Encoding.UTF8.GetBytes(text);
        var output = new byte[AesGcm.NonceByteSizes.MaxSize + AesGcm.TagByteSizes.MaxSize + plain.Length];
        var (nonce, tag, cipher) = Parts(output);
        RandomNumberGenerator.Fill(nonce.Span);
        using var aes = new AesGcm(_key, tag.Length);
        aes.Encrypt(nonce.Span, plain, cipher.Span, tag.Span);
        return Mark + Convert.ToBase64String(output);
    }

    /// <returns>Null when another installation protected the text; a text that nobody protected as it is.</returns>
    public string? Unprotect(string text)
    {
        if (!text.StartsWith(Mark, StringComparison.Ordinal))
            return text;
        try
        {
            var (nonce, tag, cipher) = Parts(Convert.FromBase64String(text[Mark.Length..]));
            var plain = new byte[cipher.Length];
            using var aes = new AesGcm(_key, tag.Length);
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
