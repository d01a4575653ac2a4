namespace Lexaloo.Common.Enumerations;

/// <summary>Lists the members of an enumeration by value. The zero member stands for none and isn't valid.</summary>
public static class EnumUtils
{
    public static IEnumerable<T> GetAllValues<T>()
        where T : struct, Enum => Enum.GetValues<T>();

    public static IEnumerable<T> GetValidValues<T>()
        where T : struct, Enum => GetAllValues<T>().Where(value => !EqualityComparer<T>.Default.Equals(value, default));

    public static IEnumerable<string> GetValidNames<T>()
        where T : struct, Enum => GetValidValues<T>().Select(value => value.GetEnumStringValue());
}
