namespace Brisko.Core.JsonUtil;

public static class JsonReaderUtils
{
    /// <summary>Reads an object whose values are all of one kind; null for null.</summary>
    public static Dictionary<string, T>? ParseDictionary<T>(JsonReader reader, Func<JsonReader, T> parser)
    {
        if (!reader.ReadObjectStart())
            return null;
        var map = new Dictionary<string, T>();
        while (reader.ReadKey() is { } key)
            map[key.ToString()] = parser(reader);
        return map;
    }
}
