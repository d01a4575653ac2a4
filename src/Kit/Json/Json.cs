using Brisko.Core.QLogger;

namespace Brisko.Core.JsonUtil;

/// <summary>
/// Turns plain values into JSON and back: maps from text, lists, texts, longs, doubles, flags and nulls. Forgives what it
/// can; <see cref="JsonReader"/> is for those who must know what was wrong.
/// </summary>
public static partial class Json
{
    private static readonly LoggerBase Log = LoggerFactory.Instance.ForType(typeof(Json));

    /// <returns>The first value of the text, whatever follows it; null for malformed text.</returns>
    public static object? Deserialize(string? json) => json == null ? null : new Parser(json).Parse();

    public static string Serialize(object? obj) => new Serializer(makeHumanReadable: false).Serialize(obj);

    public static string SerializeHumanReadable(object? obj) => new Serializer(makeHumanReadable: true).Serialize(obj);
}
