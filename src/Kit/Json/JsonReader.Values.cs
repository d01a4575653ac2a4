/*
 * Reads a whole value into plain objects, or goes past it without building them. ReadObject and
 * IgnoreObject take a token with Next and branch on it; for an object or array they call Enter,
 * which counts the depth, and ReadKey or the array methods lower it again at the closing bracket.
 * ReadMembers and ReadElements collect nested content in two lists shared by the whole reader, so
 * each must remove exactly what it added.
 */
using System.Runtime.InteropServices;

namespace Brisko.Core.JsonUtil;

// Whole values: maps from text, lists, texts, doubles, flags and nulls.
public sealed partial class JsonReader
{
    /// <summary>
    /// Boxed once and reused, so that flags in a large text allocate nothing.
    /// </summary>
    private static readonly object BoxedTrue = true;
    private static readonly object BoxedFalse = false;

    /// <summary>
    /// Used as a stack: a nested object puts its members above those of the outer one and takes
    /// them off before the outer one adds its next.
    /// </summary>
    private readonly List<KeyValuePair<string, object?>> _members = [];
    private readonly List<object?> _elements = [];
    private string?[]? _sharedKeys;

    /// <summary>The last value counts of a key that is given twice.</summary>
    public Dictionary<string, object?>? ReadDictionary() => ReadObjectStart() ? ReadMembers() : null;

    public List<object?>? ReadList() => ReadArrayStart() ? ReadElements() : null;

    public object? ReadObject()
    {
        var token = Next();
        switch (token)
        {
            case JsonToken.Null:
                ParseLiteral("null", "null");
                return null;
            case JsonToken.True or JsonToken.False:
                return ParseBool() ? BoxedTrue : BoxedFalse;
            case JsonToken.Text:
                return ParseJsonString().ToString();
            case JsonToken.Number:
                // Always a double, so whole numbers beyond 2^53 can lose digits here; ReadLong
                // keeps them.
                return ParseNumber();
            case JsonToken.ObjectBegin:
                Enter();
                return ReadMembers();
            case JsonToken.ArrayBegin:
                Enter();
                return ReadElements();
            default:
                ThrowError($"Unexpected token: {token}");
                return null;
        }
    }

    /// <summary>Goes past a value of any kind.</summary>
    public void IgnoreObject()
    {
        // Runs the same parsing as ReadObject, so malformed content in a skipped value still
        // throws.
        var token = Next();
        switch (token)
        {
            case JsonToken.Null:
                ParseLiteral("null", "null");
                break;
            case JsonToken.True or JsonToken.False:
                ParseBool();
                break;
            case JsonToken.Text:
                ParseJsonString();
                break;
            case JsonToken.Number:
                ParseNumber();
                break;
            case JsonToken.ObjectBegin:
                Enter();
                while (ReadKey() != null)
                    IgnoreObject();
                break;
            case JsonToken.ArrayBegin:
                Enter();
                for (var more = ReadArrayInitial(); more; more = ReadArrayNext())
                    IgnoreObject();
                break;
            default:
                ThrowError($"Unexpected token: {token}");
                break;
        }
    }

    /// <summary>Goes past a value and returns its JSON.</summary>
    public string ReadSource()
    {
        // Moves past whitespace, so that the source starts at the value itself.
        Peek();
        var start = _position;
        ReadObject();
        return _text[start.._position];
    }

    private Dictionary<string, object?> ReadMembers()
    {
        // For {"a":1,"b":{"c":2}} the outer call starts at 0 and adds a; the inner one starts at
        // 1, adds c and removes it; then b is added at 1.
        var first = _members.Count;
        while (ReadKey() is { } key)
        {
            var name = key.ToSharedString(_sharedKeys ??= new string?[64]);
            _members.Add(new KeyValuePair<string, object?>(name, ReadObject()));
        }
        // Taken only after the last Add, because adding can replace the array under the span. Its
        // length sizes the map up front.
        var own = CollectionsMarshal.AsSpan(_members)[first..];
        var map = new Dictionary<string, object?>(own.Length);
        foreach (var (key, value) in own)
            map[key] = value;
        _members.RemoveRange(first, own.Length);
        return map;
    }

    private List<object?> ReadElements()
    {
        var first = _elements.Count;
        for (var more = ReadArrayInitial(); more; more = ReadArrayNext())
            _elements.Add(ReadObject());
        // Copies this array's elements into a list of their own before they leave the shared one,
        // as in ReadMembers.
        var list = _elements.GetRange(first, _elements.Count - first);
        _elements.RemoveRange(first, list.Count);
        return list;
    }
}
