namespace Lexaloo.Common.Enumerations;

/// <summary>Turns members of enumerations into their wire texts and back. Texts are matched exactly.</summary>
public static class StringEnumExtensions
{
    /// <returns>The number as text for a value that is no member.</returns>
    public static string GetEnumStringValue<T>(this T value)
        where T : struct, Enum =>
        EnumMemberLookup<T>.EnumToMemberValues.GetValueOrDefault(value) ?? value.ToString("D");

    public static bool TryParseStringEnum<T>(string? memberValue, out T enumValue)
        where T : struct, Enum
    {
        enumValue = default;
        return !string.IsNullOrEmpty(memberValue)
            && EnumMemberLookup<T>.MemberValuesToEnum.TryGetValue(memberValue, out enumValue);
    }

    /// <returns>The zero member for a text that stands for none.</returns>
    public static T StringEnumOrDefault<T>(this string? memberValue)
        where T : struct, Enum => TryParseStringEnum<T>(memberValue, out var value) ? value : default;

    public static StringEnum<T> WrapStringEnum<T>(this T enumValue)
        where T : struct, Enum => new(enumValue);

    public static T ValidOrDefault<T>(this StringEnum<T> stringEnum, T defaultValue)
        where T : struct, Enum => stringEnum.ValueIfValid ?? defaultValue;

    public static IEnumerable<T> EnumerateValidEntries<T>(this IEnumerable<StringEnum<T>> entries)
        where T : struct, Enum => entries.Where(entry => entry.IsValid).Select(entry => entry.Value);
}
