using System.Numerics;

namespace Brisko.Core.Util;

public static class EnumUtils
{
    /// <summary>
    /// The defined flags that the value contains, in ascending order: single bits, and on demand zero and the names
    /// for several bits.
    /// </summary>
    public static IEnumerable<T> GetFlags<T>(T value, bool includeZero, bool includeUnions)
        where T : struct, Enum
    {
        var bits = ConvertInvariant.ToUInt64(value);
        return from flag in Enum.GetValues<T>()
            let flagBits = ConvertInvariant.ToUInt64(flag)
            where flagBits == 0 ? includeZero : includeUnions || BitOperations.IsPow2(flagBits)
            where (flagBits & ~bits) == 0
            select flag;
    }
}
