/*
 * Looks values up by key, converts them, and copies or walks nested maps and lists. The lenient
 * number and bool getters go through Get, which finds the value with GetObject and converts it
 * with ConvertValue. The strict ones start from GetObjectOrThrow. Lists are converted element by
 * element in ListObjectToListT, while nested maps are handed out only if they have the right type
 * already. The shared table of conversions is only read.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Brisko.Core.ErrorHandling;

namespace Brisko.Core.Util;

// Reads what others sent: maps from text to loosely typed values, as JSON becomes them. What is missing, null or of
// another kind gives the default value, unless the name ends in OrThrow.
public static partial class CollectionsUtil
{
    // The kinds to which values are converted; of any other kind they must be already.
    private static readonly Dictionary<Type, Func<object?, object>> Conversions = new()
    {
        [typeof(int)] = value => ConvertInvariant.ToInt32(value),
        [typeof(long)] = value => ConvertInvariant.ToInt64(value),
        [typeof(double)] = value => ConvertInvariant.ToDouble(value),
        [typeof(float)] = value => Convert.ToSingle(value, CultureInfo.InvariantCulture),
        [typeof(decimal)] = value => ConvertInvariant.ToDecimal(value),
        [typeof(bool)] = value => ConvertInvariant.ToBoolean(value),
        [typeof(string)] = ConvertInvariant.ToString,
    };

    /// <summary>
    /// A key that holds null counts as missing: the lookup succeeds, but the null check still leads
    /// to the default.
    /// </summary>
    public static object? GetObject(IDictionary<string, object?> dict, string key, object? defaultValue = null) =>
        Preconditions.NotNull(key) && dict.TryGetValue(key, out var value) && value != null ? value : defaultValue;

    /// <summary>Converts nothing: a long is no int here.</summary>
    public static T? GetOrDefault<T>(IDictionary<string, object?> dict, string key, T? defaultValue = default) =>
        GetObject(dict, key) is T value ? value : defaultValue;

    /// <summary>
    /// Takes maps of any value type and bypasses ConvertValue, so whatever is there and not null
    /// becomes text, a number as well.
    /// </summary>
    [return: NotNullIfNotNull(nameof(defaultValue))]
    public static string? GetString<T>(IDictionary<string, T> dict, string key, string? defaultValue = null) =>
        Preconditions.NotNull(key) && dict.TryGetValue(key, out var value) && value != null
            ? StringUtil.ToStringInvariant(value)
            : defaultValue;

    /// <summary>
    /// Missing, null and inconvertible values all end in the default, so a result of 0 doesn't tell
    /// which it was. The nullable getters keep these apart.
    /// </summary>
    public static int GetInt(IDictionary<string, object?> dict, string key, int defaultValue = 0) =>
        Get<int>(dict, key) ?? defaultValue;

    public static long GetLong(IDictionary<string, object?> dict, string key, long defaultValue = 0) =>
        Get<long>(dict, key) ?? defaultValue;

    public static double GetDouble(IDictionary<string, object?> dict, string key, double defaultValue = 0) =>
        Get<double>(dict, key) ?? defaultValue;

    public static bool GetBool(IDictionary<string, object?> dict, string key, bool defaultValue = false) =>
        Get<bool>(dict, key) ?? defaultValue;

    public static decimal GetDecimal(IDictionary<string, object?> dict, string key, decimal defaultValue) =>
        Get<decimal>(dict, key) ?? defaultValue;

    /// <summary>
    /// With the default left at null, null means that nothing usable was there, while 0 is a value
    /// that was sent.
    /// </summary>
    public static int? GetNullableInt(IDictionary<string, object?> dict, string key, int? defaultValue = null) =>
        Get<int>(dict, key) ?? defaultValue;

    public static long? GetNullableLong(IDictionary<string, object?> dict, string key, long? defaultValue = null) =>
        Get<long>(dict, key) ?? defaultValue;

    public static bool? GetNullableBool(IDictionary<string, object?> dict, string key, bool? defaultValue = null) =>
        Get<bool>(dict, key) ?? defaultValue;

    /// <summary>
    /// Only a Dictionary of exactly this type is accepted; another kind of map gives the default.
    /// The stored map itself is returned, so changes to it show in the outer one.
    /// </summary>
    [return: NotNullIfNotNull(nameof(defaultValue))]
    public static Dictionary<string, object?>? GetDictionary(
        IDictionary<string, object?> dict,
        string key,
        Dictionary<string, object?>? defaultValue = null
    ) => GetOrDefault(dict, key, defaultValue);

    /// <summary>
    /// The empty map for a missing key is new and isn't stored, so what is added to it doesn't
    /// reach the outer map.
    /// </summary>
    public static Dictionary<string, object?> GetDictionaryOrDefault(IDictionary<string, object?> dict, string key) =>
        GetDictionary(dict, key) ?? [];

    /// <summary>Leaves out the elements that can't be converted.</summary>
    [return: NotNullIfNotNull(nameof(defaultValue))]
    public static List<T>? GetList<T>(IDictionary<string, object?> dict, string key, List<T>? defaultValue = null) =>
        GetObject(dict, key) is List<object?> list ? ListObjectToListT<T>(list, throwOnError: false) : defaultValue;

    /// <summary>
    /// The list is a new one in either case, so changing it leaves the map as it was.
    /// </summary>
    public static List<T> GetListOrDefault<T>(IDictionary<string, object?> dict, string key) =>
        GetList<T>(dict, key) ?? [];

    public static T GetObjectOrThrow<T>(IDictionary<string, object?> dict, string key)
    {
        // A key that fails the check gives the default value instead of an exception, which is why
        // GetListOrThrow still guards against null.
        if (!Preconditions.NotNull(key))
            return default!;
        if (!dict.TryGetValue(key, out var value))
            throw new InvalidDataException($"The given dictionary does not have an entry for {key}");
        // Null has to be matched first, since the last arm calls GetType on the value.
        return value switch
        {
            null => throw new InvalidDataException($"The value for {key} in the dictionary was null."),
            T typed => typed,
            _ => throw new InvalidDataException(
                $"The value for {key} is not of type {typeof(T).FullName}: {value}, actual type: {value.GetType().FullName}"
            ),
        };
    }

    /// <summary>
    /// Asks for an object, so that any value but null passes the type check and the conversion
    /// decides. What the conversion throws reaches the caller as it is, not as
    /// InvalidDataException.
    /// </summary>
    public static int GetIntOrThrow(IDictionary<string, object?> dict, string key) =>
        ConvertInvariant.ToInt32(GetObjectOrThrow<object>(dict, key));

    public static long GetLongOrThrow(IDictionary<string, object?> dict, string key) =>
        ConvertInvariant.ToInt64(GetObjectOrThrow<object>(dict, key));

    public static string GetStringOrThrow(IDictionary<string, object?> dict, string key) =>
        ConvertInvariant.ToString(GetObjectOrThrow<object>(dict, key));

    public static Dictionary<string, object?> GetDictionaryOrThrow(IDictionary<string, object?> dict, string key) =>
        GetObjectOrThrow<Dictionary<string, object?>>(dict, key);

    /// <summary>
    /// An element whose conversion throws ends the whole call; no partial list is returned.
    /// </summary>
    public static List<T> GetListOrThrow<T>(IDictionary<string, object?> dict, string key) =>
        ListObjectToListT<T>(GetObjectOrThrow<List<object?>>(dict, key) ?? [], throwOnError: true);

    /// <summary>Copies the maps and lists all the way down; their other values are shared.</summary>
    public static Dictionary<string, object?> CloneDictionary(IDictionary<string, object?> dict) =>
        MapValues(dict, CloneValue);

    public static List<object?> CloneList(List<object?> list) => list.ConvertAll(CloneValue);

    /// <summary>Calls the action for the values that are there and can be converted.</summary>
    public static void SafeForEach<T>(IDictionary<string, object?> dict, Action<string, T> predicate)
    {
        if (!Preconditions.NotNull(predicate))
            return;
        // A Dictionary is walked by its enumerator here, so an action that adds keys to it makes
        // the next step throw.
        foreach (var (key, value) in dict)
            if (value != null && ConvertValue<T>(value, throwOnError: false, out var converted))
                predicate(key, converted!);
    }

    /// <summary>
    /// Null elements are passed over before any conversion, unlike in ListObjectToListT.
    /// </summary>
    public static void SafeForEach<T>(List<object?> list, Action<T> predicate)
    {
        if (!Preconditions.NotNull(predicate))
            return;
        // The action may add elements.
        for (var i = 0; i < list.Count; i++)
            if (list[i] is { } value && ConvertValue<T>(value, throwOnError: false, out var converted))
                predicate(converted!);
    }

    /// <summary>
    /// The elements have their type already, so nothing is converted and only nulls are skipped.
    /// </summary>
    public static void SafeForEach<T>(IList<T?> list, Action<T> predicate)
    {
        if (!Preconditions.NotNull(predicate))
            return;
        for (var i = 0; i < list.Count; i++)
            if (list[i] is { } element)
                predicate(element);
    }

    /// <summary>
    /// The struct constraint makes the result a Nullable, so that null can say "nothing usable"
    /// apart from 0 or false.
    /// </summary>
    private static T? Get<T>(IDictionary<string, object?> dict, string key)
        where T : struct =>
        GetObject(dict, key) is { } value && ConvertValue<T>(value, throwOnError: false, out var converted)
            ? converted
            : null;

    /// <summary>
    /// Copies maps into plain Dictionaries without their key comparer. A List&lt;int&gt;, say, is
    /// no List&lt;object?&gt; and stays shared. The values must not contain themselves, or the
    /// recursion never ends.
    /// </summary>
    private static object? CloneValue(object? value) =>
        value switch
        {
            IDictionary<string, object?> map => CloneDictionary(map),
            List<object?> list => CloneList(list),
            _ => value,
        };

    private static List<T> ListObjectToListT<T>(List<object?> objList, bool throwOnError)
    {
        var list = new List<T>(objList.Count);
        // Nulls go to the conversion too. For float, the elements "1.5", "x", null and 2 give 1.5,
        // 0 and 2 when not throwing: "x" raises a FormatException and is left out, while
        // Convert.ToSingle turns null into 0.
        foreach (var element in objList)
            if (ConvertValue<T>(element, throwOnError, out var converted))
                list.Add(converted!);
        return list;
    }

    private static bool ConvertValue<T>(object? obj, bool throwOnError, out T? result)
    {
        result = default;
        // The second test lets null through when T is object, which the type pattern alone would
        // refuse.
        if (obj is T || typeof(T) == typeof(object))
        {
            result = (T?)obj;
            return true;
        }
        if (!Conversions.TryGetValue(typeof(T), out var convert))
            return false;
        try
        {
            // This unboxes, so each entry in Conversions must return exactly the type of its key;
            // an int returned for long would fail the cast.
            result = (T)convert(obj);
            return true;
        }
        catch (Exception e) when (!throwOnError && e is FormatException or InvalidCastException or OverflowException)
        {
            // Just these three exceptions mean "can't be converted"; others reach the caller even
            // when not throwing.
            return false;
        }
    }
}
