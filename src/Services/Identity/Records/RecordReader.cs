using Brisko.Core.JsonUtil;
using Brisko.Core.Net;
using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Identity;

/// <summary>
/// The members of a JSON object. What is missing or of another kind gives null, or the default of its type; numbers may
/// come as texts and the other way round.
/// </summary>
internal sealed class RecordReader
{
    private readonly Dictionary<string, object?> _members;
    private readonly HashSet<string> _known = [];

    private RecordReader(Dictionary<string, object?> members) => _members = members;

    /// <returns>Null for null; everything else but an object is a <see cref="ParseException"/>.</returns>
    public static T? Read<T>(JsonReader? reader, Func<RecordReader, T> read)
        where T : class
    {
        if (reader == null)
            return null;
        if (reader.Peek() is not (JsonToken.ObjectBegin or JsonToken.Null))
            reader.ThrowError($"No {typeof(T).Name}");
        // The reader's own maps keep numbers as doubles, which are too coarse for ids.
        return Read(Json.Deserialize(reader.ReadSource()) as Dictionary<string, object?>, read);
    }

    public string? Text(string key) => Value(key) is string or long ? CollectionsUtil.GetString(_members, key) : null;

    public bool Flag(string key) => Value(key) is true;

    public int Number(string key) => CollectionsUtil.GetInt(_members, Known(key));

    /// <summary>An id is above zero.</summary>
    public long? Id(string key) => CollectionsUtil.GetLong(_members, Known(key)) is > 0 and var id ? id : null;

    /// <summary>Seconds of Unix time.</summary>
    public DateTime Time(string key) => TimeUtil.TimestampToDateTime(CollectionsUtil.GetLong(_members, Known(key)));

    public T? Record<T>(string key, Func<RecordReader, T> read)
        where T : class => Read(Value(key) as Dictionary<string, object?>, read);

    public IEnumerable<T> Records<T>(string key, Func<RecordReader, T> read)
        where T : class =>
        (Value(key) as List<object?> ?? [])
            .OfType<Dictionary<string, object?>>()
            .Select(element => Read(element, read)!);

    public IEnumerable<string> Texts(string key) => (Value(key) as List<object?> ?? []).OfType<string>();

    public Dictionary<string, object?>? Map(string key) => Value(key) as Dictionary<string, object?>;

    public object? Value(string key) => _members.GetValueOrDefault(Known(key));

    private static T? Read<T>(Dictionary<string, object?>? members, Func<RecordReader, T> read)
        where T : class
    {
        if (members == null)
            return null;
        var reader = new RecordReader(members);
        var record = read(reader);
        foreach (var (key, value) in members)
            if (!reader._known.Contains(key))
                Log<T>.Info("Unknown key '{0}' in parsing {1} with value '{2}'", key, typeof(T).Name, () =>
                    Json.Serialize(Secrets.Hide(key, value))
                );
        return record;
    }

    private string Known(string key)
    {
        _known.Add(key);
        return key;
    }
}
