using System.Text;

namespace Brisko.Core.JsonUtil;

/// <summary>A piece of JSON being written in memory. Fragments with the same text are equal.</summary>
public sealed class JsonFragment : IEquatable<JsonFragment>
{
    private readonly StringBuilder builder = new(64);
    private readonly JsonWriter jsonWriter;

    public JsonFragment(bool prettyPrint = false) =>
        jsonWriter = new JsonWriter(new StringWriter(builder), prettyPrint);

    public JsonFragment(string? json, bool prettyPrint = false)
        : this(prettyPrint)
    {
        if (!string.IsNullOrEmpty(json))
            WriteSerialized(json);
    }

    public void WriteNull() => jsonWriter.WriteNull();

    public void Write(string? str) => jsonWriter.Write(str);

    public void Write(JsonFragment fragment) => WriteSerialized(fragment.builder, validate: false);

    public void WriteSerialized(string str) => jsonWriter.WriteSerialized(str);

    public void WriteSerialized(StringBuilder builder, bool validate) => jsonWriter.WriteSerialized(builder, validate);

    public void ArrayBegin() => jsonWriter.ArrayBegin();

    public void ArrayEnd() => jsonWriter.ArrayEnd();

    public void ObjectBegin() => jsonWriter.ObjectBegin();

    public void ObjectEnd() => jsonWriter.ObjectEnd();

    public void ObjectKey(string str) => jsonWriter.ObjectKey(str);

    public void PutNull(string key) => jsonWriter.PutNull(key);

    public void Put(string key, bool b) => jsonWriter.Put(key, b);

    public void Put(string key, int i) => jsonWriter.Put(key, i);

    public void Put(string key, long l) => jsonWriter.Put(key, l);

    public void Put(string key, double d) => jsonWriter.Put(key, d);

    public void Put(string key, string? str) => jsonWriter.Put(key, str);

    public void Put(string key, JsonFragment fragment)
    {
        ObjectKey(key);
        Write(fragment);
    }

    public void PutSerialized(string key, string str) => jsonWriter.PutSerialized(key, str);

    public override string ToString() => builder.ToString();

    public bool Equals(JsonFragment? other) => other != null && builder.Equals(other.builder);

    public override bool Equals(object? obj) => Equals(obj as JsonFragment);

    public override int GetHashCode() => ToString().GetHashCode(StringComparison.Ordinal);
}
