/*
 * Computes SHA-1 hashes, writes hashes as hexadecimal text and compares such text with raw bytes,
 * ignoring case.
 */
using Brisko.Core.Util;

namespace Brisko.DLC;

public static class HashUtil
{
    public static string ComputeSHA1HashString(byte[] buffer) => BytesToString(CryptoUtil.ComputeSHA1Hash(buffer));

    /// <returns>Upper-case hexadecimal digits.</returns>
    public static string BytesToString(byte[] hashBytes) => Convert.ToHexString(hashBytes);

    /// <param name="stringHash">Hexadecimal digits in either case.</param>
    public static bool HashesAreEquivalent(string? stringHash, byte[]? byteArrayHash)
    {
        // Two missing hashes count as equal, a single missing one as different.
        if (stringHash == null || byteArrayHash == null)
            return stringHash == null && byteArrayHash == null;
        // This also keeps the indexes below within the string: 20 bytes need exactly 40 digits.
        if (stringHash.Length != 2 * byteArrayHash.Length)
            return false;
        for (var i = 0; i < byteArrayHash.Length; i++)
        {
            var (high, low) = (HexCharToInt(stringHash[2 * i]), HexCharToInt(stringHash[2 * i + 1]));
            // The sign checks matter: for the text 2g, 16 * 2 - 1 gives 31, which would match the
            // byte 1F.
            if (high < 0 || low < 0 || 16 * high + low != byteArrayHash[i])
                return false;
        }
        return true;
    }

    /// <returns>-1 for what is no hexadecimal digit.</returns>
    public static int HexCharToInt(char digit) =>
        digit switch
        {
            >= '0' and <= '9' => digit - '0',
            >= 'a' and <= 'f' => digit - 'a' + 10,
            >= 'A' and <= 'F' => digit - 'A' + 10,
            _ => -1,
        };
}
