/*
 * Builds JSON in memory by passing each write on to a JsonWriter whose output lands in the
 * fragment's own StringBuilder. ToString, equality and the hash code read that builder, so they
 * reflect what has been written up to the moment of the call. One fragment can be put into another
 * as a value, which copies its text.
 */
using System.Text;

namespace Brisko.Core.JsonUtil;

/// <summary>A piece of JSON being written in memory. Fragments with the same text are equal.</summary>
public sealed class JsonFragment : IEquatable<JsonFragment>
{
    private readonly StringBuilder _builder = new(64);
    private readonly JsonWriter _jsonWriter;

    public JsonFragment(bool prettyPrint = false) =>
        _jsonWriter = new JsonWriter(new StringWriter(_builder), prettyPrint);

    /// <summary>
    /// Null or empty text leaves the fragment empty instead of writing a null.
    /// </summary>
    public JsonFragment(string? json, bool prettyPrint = false)
        : this(prettyPrint)
    {
        if (!string.IsNullOrEmpty(json))
            WriteSerialized(json);
    }

    public void WriteNull() => _jsonWriter.WriteNull();

    public void Write(string? str) => _jsonWriter.Write(str);

    /// <summary>
    /// Hands over the other builder without making a string of it first, and with validate off,
    /// since that text was itself put out by a JsonWriter.
    /// </summary>
    public void Write(JsonFragment fragment) => WriteSerialized(fragment._builder, validate: false);

    public void WriteSerialized(string str) => _jsonWriter.WriteSerialized(str);

    public void WriteSerialized(StringBuilder builder, bool validate) => _jsonWriter.WriteSerialized(builder, validate);

    public void ArrayBegin() => _jsonWriter.ArrayBegin();

    public void ArrayEnd() => _jsonWriter.ArrayEnd();

    public void ObjectBegin() => _jsonWriter.ObjectBegin();

    public void ObjectEnd() => _jsonWriter.ObjectEnd();

    public void ObjectKey(string str) => _jsonWriter.ObjectKey(str);

    public void PutNull(string key) => _jsonWriter.PutNull(key);

    public void Put(string key, bool b) => _jsonWriter.Put(key, b);

    public void Put(string key, int i) => _jsonWriter.Put(key, i);

    public void Put(string key, long l) => _jsonWriter.Put(key, l);

    public void Put(string key, double d) => _jsonWriter.Put(key, d);

    public void Put(string key, string? str) => _jsonWriter.Put(key, str);

    /// <summary>
    /// The key has to come first; the fragment's text then becomes its value.
    /// </summary>
    public void Put(string key, JsonFragment fragment)
    {
        ObjectKey(key);
        Write(fragment);
    }

    public void PutSerialized(string key, string str) => _jsonWriter.PutSerialized(key, str);

    public override string ToString() => _builder.ToString();

    /// <summary>
    /// Compares characters, not meaning: the same data with other spacing or another order of
    /// members is not equal.
    /// </summary>
    public bool Equals(JsonFragment? other) => other != null && _builder.Equals(other._builder);

    public override bool Equals(object? obj) => Equals(obj as JsonFragment);

    /// <summary>
    /// Derived from the text, so that equal fragments have equal hashes. It changes with each
    /// write, so do not write to a fragment that serves as a key in a set or dictionary.
    /// </summary>
    public override int GetHashCode() => ToString().GetHashCode(StringComparison.Ordinal);
}
