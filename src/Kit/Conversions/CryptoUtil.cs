/*
 * Computes keyed SHA-256 and plain SHA-1 hashes in one call, keeping no state.
 */
using System.Security.Cryptography;

namespace Brisko.Core.Util;

public static class CryptoUtil
{
    public static byte[] ComputeHMACSHA256Hash(byte[] key, byte[] data) => HMACSHA256.HashData(key, data);

    public static byte[] ComputeSHA1Hash(byte[] data) => SHA1.HashData(data);
}
