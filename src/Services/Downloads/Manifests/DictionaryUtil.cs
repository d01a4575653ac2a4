using System.Globalization;

namespace Brisko.DLC;

/// <summary>Reads the members of a parsed JSON object. A value that can't be what is asked for is an error.</summary>
public static class DictionaryUtil
{
    /// <returns>The default of the type also for a value of another type.</returns>
    public static T? GetType<T>(IReadOnlyDictionary<string, object?> dict, string key) =>
        dict.GetValueOrDefault(key) is T value ? value : default;

    public static bool GetBool(IReadOnlyDictionary<string, object?> dict, string key, bool defaultValue) =>
        dict.TryGetValue(key, out var value) ? Convert.ToBoolean(value, CultureInfo.InvariantCulture) : defaultValue;

    public static T? GetNullableType<T>(IReadOnlyDictionary<string, object?> dict, string key)
        where T : struct =>
        dict.GetValueOrDefault(key) is { } value
            ? (T)Convert.ChangeType(value, typeof(T), CultureInfo.InvariantCulture)
            : null;

    public static T? GetEnum<T>(IReadOnlyDictionary<string, object?> dict, string key, bool ignoreCase)
        where T : struct, Enum
    {
        if (dict.GetValueOrDefault(key) is not { } value)
            return null;
        var comparison = ignoreCase ? StringComparison.OrdinalIgnoreCase : StringComparison.Ordinal;
        var name = Array.Find(Enum.GetNames<T>(), name => name.Equals((string)value, comparison));
        return name != null
            ? Enum.Parse<T>(name)
            : throw new FormatException($"'{value}' is the name of no {typeof(T).Name}.");
    }

    public static List<TResult>? MapList<T, TResult>(
        IReadOnlyDictionary<string, object?> dict,
        string key,
        Func<T, TResult> mappingFunc
    )
    {
        return dict.GetValueOrDefault(key) is { } value ? [.. ((IEnumerable<object?>)value).Select(Map)] : null;

        TResult Map(object? element) =>
            element is T typed
                ? mappingFunc(typed)
                : throw new InvalidCastException($"'{key}' has an element that is no {typeof(T).Name}.");
    }
}
