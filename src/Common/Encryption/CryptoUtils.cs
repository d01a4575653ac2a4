using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Lexaloo.Common.Time;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Common.Encryption;

/// <summary>Hides small payloads on their way to the game back end, which knows how the key of each day is made.</summary>
public static class CryptoUtils
{
    private const int KeyLength = 16;
    private const int IVLength = 16;

    /// <param name="gameType">The identifier of the game that the back end was told: a secret setting.</param>
    /// <returns>The initialisation vector and the encrypted JSON, as Base64.</returns>
    public static string EncryptPayload(IReadOnlyDictionary<string, object?> payloadDict, string gameType)
    {
        ArgumentException.ThrowIfNullOrEmpty(gameType);
        using var aes = Aes.Create();
        aes.Key = GetAesKey(gameType, TimeUtils.ServerDateTime());
        var json = Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(payloadDict));
        return Convert.ToBase64String([.. aes.IV, .. aes.EncryptCbc(json, aes.IV)]);
    }

    /// <summary>Reads a payload of this day, or of one of those before, as it may have been on its way for long.</summary>
    /// <param name="days">How many before this one.</param>
    /// <returns>None when it is of no such day.</returns>
    public static JObject? DecryptPayload(string payload, string gameType, DateTime now, int days)
    {
        var bytes = new byte[payload.Length];
        if (!Convert.TryFromBase64String(payload, bytes, out var length) || length < IVLength)
            return null;
        for (var day = 0; day <= days; day++)
            if (Decrypt(bytes.AsSpan(0, length), GetAesKey(gameType, now.AddDays(-day))) is { } read)
                return read;
        return null;
    }

    private static JObject? Decrypt(ReadOnlySpan<byte> payload, byte[] key)
    {
        using var aes = Aes.Create();
        aes.Key = key;
        try
        {
            return JObject.Parse(Encoding.UTF8.GetString(aes.DecryptCbc(payload[IVLength..], payload[..IVLength])));
        }
        catch (Exception e) when (e is CryptographicException or JsonException)
        {
            return null;
        }
    }

    private static byte[] GetAesKey(string gameType, DateTime now)
    {
        var day = now.ToString("dMyyyy", CultureInfo.InvariantCulture);
        return SHA256.HashData(Encoding.UTF8.GetBytes(gameType + day))[..KeyLength];
    }
}
