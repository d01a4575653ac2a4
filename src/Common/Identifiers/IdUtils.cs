using System.Globalization;
using Brisko.Core.Util;
using Lexaloo.Common.Time;

namespace Lexaloo.Common.Identifiers;

public static class IdUtils
{
    public static bool IsEmpty(Pid pid) => pid.Value < 1;

    /// <summary>A number below 1000 with the server's time in milliseconds behind it, digit by digit.</summary>
    public static long UniqueNumericId(Random random) =>
        long.Parse(
            string.Create(CultureInfo.InvariantCulture, $"{random.Next(1000)}{TimeUtils.ServerUnixMS()}"),
            CultureInfo.InvariantCulture
        );
}
