using System.Security.Cryptography;
using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Protection;

/// <summary>
/// The random key to this installation's secrets, in a file that only the user may read and that on Windows the system
/// protects as well. It keeps secrets from other users and out of copied settings, not from the user's own programs.
/// </summary>
public sealed class SecretKeyFile(string folder)
{
    private const int Length = 32;

    private readonly TwinFile _file = new(PathIn(folder), isSecret: true);

    /// <returns>The latest one that was of no use any more, and was put aside for a new one.</returns>
    public static string? FindSpoiled(string folder) => new TwinFile(PathIn(folder)).FindAside().LastOrDefault();

    /// <exception cref="IOException">Another program holds it. With a new key all that was secret would be lost.</exception>
    public byte[] ReadOrCreate()
    {
        // A device without a place for files keeps no secrets either.
        if (folder.Length == 0)
            return RandomNumberGenerator.GetBytes(Length);
        if (_file.Read(Open) is { } known)
            return known;
        try
        {
            // Windows may open it again once the user has his former password back.
            _file.PutAside();
            return Create();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log<SecretKeyFile>.Error(e, "The key to the secrets can't be kept. They are lost when the app ends.");
            return RandomNumberGenerator.GetBytes(Length);
        }
    }

    /// <summary>Earlier ones that couldn't be read for a while, and can now.</summary>
    /// <exception cref="IOException">Another program holds one.</exception>
    public IReadOnlyList<byte[]> ReadFormer() => folder.Length == 0 ? [] : [.. _file.ReadAside(Open)];

    private static string PathIn(string folder) => Path.Combine(folder, "secret.key");

    /// <returns>Null when it is of no use here.</returns>
    private static byte[]? Open(byte[] key)
    {
        try
        {
            if (OperatingSystem.IsWindows())
                key = ProtectedData.Unprotect(key, null, DataProtectionScope.CurrentUser);
        }
        catch (CryptographicException e)
        {
            Log<SecretKeyFile>.Error(e, "The key to the secrets is another user's.");
            return null;
        }
        // A power cut may leave a file with its length, but with zeros in place of what was written.
        return key.Length == Length && key.AsSpan().ContainsAnyExcept((byte)0) ? key : null;
    }

    private byte[] Create()
    {
        var key = RandomNumberGenerator.GetBytes(Length);
        _file.Write(
            OperatingSystem.IsWindows() ? ProtectedData.Protect(key, null, DataProtectionScope.CurrentUser) : key
        );
        return key;
    }
}
