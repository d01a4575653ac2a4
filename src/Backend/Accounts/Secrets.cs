using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Lexaloo.Backend;

/// <summary>What only its owner knows. The data file holds nothing but hashes of it.</summary>
internal static class Secrets
{
    private const int Rounds = 210_000;
    private const int SaltLength = 16;

    public static string New() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32));

    public static string NewCode() =>
        RandomNumberGenerator.GetInt32(1_000_000).ToString("D6", CultureInfo.InvariantCulture);

    /// <summary>For secrets that nobody could guess.</summary>
    public static byte[] Hash(string secret) => SHA256.HashData(Encoding.UTF8.GetBytes(secret));

    /// <summary>For those that people choose: slow, with the salt before it.</summary>
    /// <param name="other">A hash that comes out again for the same password; none for a new one.</param>
    public static byte[] HashPassword(string password, byte[]? other = null)
    {
        var salt = other?[..SaltLength] ?? RandomNumberGenerator.GetBytes(SaltLength);
        return [.. salt, .. Rfc2898DeriveBytes.Pbkdf2(password, salt, Rounds, HashAlgorithmName.SHA512, 32)];
    }
}
