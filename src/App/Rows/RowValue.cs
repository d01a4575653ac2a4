/*
 * Converts attribute text to the type of a property, with null as the sign of failure, and
 * explains to the writer what would have been accepted. Read and ReadAll call each other for
 * arrays, so a new type needs a branch in both Read and Explain.
 */
using System.Globalization;

namespace Lexaloo.App;

/// <summary>Reads the values that are written as attributes.</summary>
internal static class RowValue
{
    /// <summary>None when the text is no such value.</summary>
    public static object? Read(Type type, string text)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type.IsArray)
            return ReadAll(type.GetElementType()!, text);
        // IsDefined accepts exact names only; Enum.Parse alone would also take a number such as
        // "3".
        if (type.IsEnum)
            return Enum.IsDefined(type, text) ? Enum.Parse(type, text) : null;
        if (type == typeof(string))
            return text;
        if (type == typeof(bool))
            return bool.TryParse(text, out var truth) ? truth : null;
        // Reads "-5", but gives null for " 5", "1,000" and anything beyond the range of an int.
        if (type == typeof(int))
            return int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number)
                ? number
                : null;
        if (type == typeof(long))
            return long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var large)
                ? large
                : null;
        if (type == typeof(float))
            return float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var exact) ? exact : null;
        return null;
    }

    /// <summary>
    /// A null separator splits at any white space, so " a  b " gives two words.
    /// </summary>
    public static string[] Words(string text) => text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    /// <summary>What may be written for such a value.</summary>
    public static string Explain(Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        return type.IsArray ? $"several of: {Explain(type.GetElementType()!)}"
            : type.IsEnum ? string.Join(", ", Enum.GetNames(type))
            : type == typeof(bool) ? "true or false"
            : type == typeof(int) || type == typeof(long) ? "a whole number"
            : type == typeof(float) ? "a number"
            : $"elements inside the row, since it is a {type.Name}";
    }

    /// <summary>
    /// One bad word spoils the whole list: "1 x 3" gives null for integers, whereas an empty text
    /// gives an empty array.
    /// </summary>
    private static Array? ReadAll(Type type, string text)
    {
        var words = Words(text);
        var values = Array.CreateInstance(type, words.Length);
        for (var i = 0; i < words.Length; i++)
        {
            if (Read(type, words[i]) is not { } value)
                return null;
            values.SetValue(value, i);
        }
        return values;
    }
}
