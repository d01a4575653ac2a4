using System.Diagnostics.CodeAnalysis;

namespace Lexaloo.Common.Collections;

public static class DictionaryExtensions
{
    /// <summary>Also takes no dictionary or no key, which give the default value.</summary>
    public static TValue GetOrDefault<TKey, TValue>(
        this IReadOnlyDictionary<TKey, TValue>? dict,
        TKey? key,
        TValue defaultValue
    )
        where TKey : struct =>
        dict is not null && key is { } present && dict.TryGetValue(present, out var value) ? value : defaultValue;

    public static TValue GetOrDefault<TKey, TValue>(
        this IReadOnlyDictionary<TKey, TValue>? dict,
        TKey? key,
        TValue defaultValue
    )
        where TKey : class =>
        dict is not null && key is not null && dict.TryGetValue(key, out var value) ? value : defaultValue;

    /// <summary>Finds a value that is stored as that very type.</summary>
    public static bool TryGetTypedValue<T>(
        this IReadOnlyDictionary<string, object?>? dict,
        string? key,
        [MaybeNullWhen(false)] out T value
    )
    {
        if (dict.GetOrDefault(key, null) is T found)
        {
            value = found;
            return true;
        }
        value = default;
        return false;
    }

    /// <returns>The keys of the removed entries; nothing when there were none.</returns>
    public static List<TKey>? RemoveAll<TKey, TValue>(
        this IDictionary<TKey, TValue> dictionary,
        Func<KeyValuePair<TKey, TValue>, bool> predicate
    )
    {
        ArgumentNullException.ThrowIfNull(dictionary);
        ArgumentNullException.ThrowIfNull(predicate);
        var keys = dictionary.Where(predicate).Select(entry => entry.Key).ToList();
        foreach (var key in keys)
            dictionary.Remove(key);
        return keys.Count > 0 ? keys : null;
    }
}
