using Brisko.Core.Util;

namespace Lexaloo.Common.Collections;

/// <summary>Reads loosely typed values, and the device's clock.</summary>
public static class BriskoUtil
{
    /// <summary>Seconds by which <see cref="CurrentTime"/> is ahead of the device's clock.</summary>
    public static int CurrentTimeOffset { get; set; }

    /// <exception cref="FormatException">The stored value is a text that is neither true nor false.</exception>
    public static bool GetOrDefaultBoolean(
        IReadOnlyDictionary<string, object?> dict,
        string key,
        bool defaultValue = false
    ) => dict.TryGetValue(key, out var value) ? ConvertInvariant.ToBoolean(value) : defaultValue;

    public static string GetOrDefaultString(
        IReadOnlyDictionary<string, object?> dict,
        string key,
        string defaultValue = ""
    ) => dict.TryGetValue(key, out var value) ? ConvertInvariant.ToString(value) : defaultValue;

    /// <exception cref="ArgumentException">There is no value of that type.</exception>
    public static T? GetOrThrow<T>(IReadOnlyDictionary<string, object?> obj, string key)
    {
        if (!obj.TryGetValue(key, out var value))
            throw new ArgumentException($"Expected argument {key}, of type {typeof(T).Name}");
        return value switch
        {
            T found => found,
            null => default,
            _ => throw new ArgumentException(
                $"Expected argument {key} to have type {typeof(T).Name} but had type {value.GetType().Name}"
            ),
        };
    }

    /// <summary>The nearest whole second of Unix time; of two, the even one. A date of no kind counts as local.</summary>
    public static long ToUnixTime(DateTime date) => (long)Math.Round(TimeUtil.DateTimeToTimestampDouble(date));

    public static DateTime CurrentTime() => TimeUtil.Clock.GetLocalNow().LocalDateTime.AddSeconds(CurrentTimeOffset);

    public static long CurrentUnix() => ToUnixTime(TimeUtil.CurrentDateTime()) + CurrentTimeOffset;
}
