/*
 * Turns text into values of a type known only at run time. ReaderOf looks for a function in a
 * table that begins with the types made of several numbers; for other types Find makes one on
 * first use, and the table keeps it, even the null of a type that can't be read. Null stands for
 * failure throughout, and Explain supplies the words for a message. Numbers are read with the
 * invariant culture, whatever the machine is set to.
 */
using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using System.Reflection;

namespace Lightbox.Templates;

/// <summary>Reads the values that need nothing but their text.</summary>
internal static class TemplateText
{
    /// <summary>
    /// Edges take one number for all sides or one for each: "4" gives 4 4 4 4, while two or three
    /// numbers give null.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, Func<string, object?>?> Readers = new()
    {
        [typeof(Vector2)] = static text => Numbers(text) is [var x, var y] ? new Vector2(x, y) : null,
        [typeof(Vector3)] = static text => Numbers(text) is [var x, var y, var z] ? new Vector3(x, y, z) : null,
        [typeof(Vector4)] = static text =>
            Numbers(text) is [var x, var y, var z, var w] ? new Vector4(x, y, z, w) : null,
        [typeof(Area)] = static text => Numbers(text) is [var x, var y, var w, var h] ? new Area(x, y, w, h) : null,
        [typeof(Edges)] = static text =>
            Numbers(text) switch
            {
                [var all] => new Edges(all, all, all, all),
                [var left, var top, var right, var bottom] => new Edges(left, top, right, bottom),
                _ => null,
            },
    };

    public static string[] Words(string text) => text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    /// <summary>A name that may tell which of several of a kind it means: Motion[1] is the second.</summary>
    public static (string Name, int Index) Numbered(string text) =>
        text is [.., ']']
        && text.LastIndexOf('[') is > 0 and var open
        && int.TryParse(text.AsSpan(open + 1, text.Length - open - 2), out var index)
            ? (text[..open], index)
            : (text, 0);

    /// <summary>None when a word is no number.</summary>
    public static float[]? Numbers(string text)
    {
        // Empty text gives an empty array and not null; the patterns above ask for a certain
        // length and so turn it down.
        var words = Words(text);
        var numbers = new float[words.Length];
        for (var i = 0; i < words.Length; i++)
        {
            if (!float.TryParse(words[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i]))
                return null;
        }
        return numbers;
    }

    public static bool CanRead(Type type) => ReaderOf(type) is not null;

    /// <summary>None when the text is no such value.</summary>
    public static object? Read(Type type, string text) => ReaderOf(type)?.Invoke(text);

    /// <summary>How such a value is written, for whoever wrote it wrong.</summary>
    public static string Explain(Type type) =>
        type == typeof(Vector2) ? "two numbers"
        : type == typeof(Vector3) ? "three numbers"
        : type == typeof(Vector4) ? "four numbers"
        : type == typeof(bool) ? "true or false"
        : type.IsEnum ? string.Join(", ", Enum.GetNames(type))
        : type == typeof(int) || type == typeof(long) ? "a whole number"
        : type == typeof(float) || type == typeof(double) ? "a number"
        : type.GetCustomAttribute<WrittenAttribute>()?.How ?? type.Name;

    private static Func<string, object?>? ReaderOf(Type type) => Readers.GetOrAdd(type, Find);

    private static Func<string, object?>? Find(Type type)
    {
        if (type == typeof(string))
            return static text => text;
        if (type.IsEnum)
            return text => ReadNames(type, text);
        var parsable = type.GetInterfaces()
            .Any(one => one.IsGenericType && one.GetGenericTypeDefinition() == typeof(IParsable<>));
        if (!parsable)
            return null;
        // Reflection is needed only while the reader is made; the delegate that is kept calls
        // Parse for this type directly.
        return typeof(TemplateText)
            .GetMethod(nameof(Parse), BindingFlags.Static | BindingFlags.NonPublic)!
            .MakeGenericMethod(type)
            .CreateDelegate<Func<string, object?>>();
    }

    /// <summary>
    /// For a float, "1,5" would otherwise be read as 15. Types that aren't primitive get their text
    /// with its commas and judge it themselves.
    /// </summary>
    private static object? Parse<T>(string text)
        where T : IParsable<T> =>
        // A comma would pass for a sign between thousands.
        typeof(T).IsPrimitive && text.Contains(',')
            ? null
        : T.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value
        : null;

    // Several names make flags.
    private static object? ReadNames(Type type, string text)
    {
        // The words are joined by commas, the form in which Enum.TryParse takes several names:
        // "Left Top" becomes "Left,Top". It would take numbers as well, so "3" and "-1" are
        // refused by their first character. Empty text gives null for flags too, since TryParse
        // fails on it.
        var words = Words(text);
        var isOneOrFlags = words.Length == 1 || type.IsDefined(typeof(FlagsAttribute));
        return
            isOneOrFlags
            && Array.TrueForAll(words, word => char.IsLetter(word[0]))
            && Enum.TryParse(type, string.Join(',', words), ignoreCase: true, out var value)
            ? value
            : null;
    }
}
