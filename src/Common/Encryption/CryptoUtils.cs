using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Lexaloo.Common.Time;
using Newtonsoft.Json;

namespace Lexaloo.Common.Encryption;

/// <summary>Hides small payloads on their way to the game back end, which knows how the key of each day is made.</summary>
public static class CryptoUtils
{
    private const int KeyLength = 16;

    /// <param name="gameType">The identifier of the game that the back end was told: a secret setting.</param>
    /// <returns>The initialisation vector and the encrypted JSON, as Base64.</returns>
    public static string EncryptPayload(IReadOnlyDictionary<string, object?> payloadDict, string gameType)
    {
        ArgumentException.ThrowIfNullOrEmpty(gameType);
        using var aes = Aes.Create();
        aes.Key = GetAesKey(gameType);
        var json = Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(payloadDict));
        return Convert.ToBase64String([.. aes.IV, .. aes.EncryptCbc(json, aes.IV)]);
    }

    private static byte[] GetAesKey(string gameType)
    {
        var day = TimeUtils.ServerDateTime().ToString("dMyyyy", CultureInfo.InvariantCulture);
        return SHA256.HashData(Encoding.UTF8.GetBytes(gameType + day))[..KeyLength];
    }
}
