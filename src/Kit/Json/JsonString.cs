namespace Brisko.Core.JsonUtil;

/// <summary>
/// A text value where it stands in its JSON, between the quotes. Escapes are decoded when the text is asked for, and a
/// bad one is a <see cref="ParseException"/> only then.
/// </summary>
public readonly struct JsonString : IEquatable<JsonString>
{
    private readonly bool _hasEscapes;

    public JsonString(string s, int offset, int length)
        : this(s, offset, length, s.AsSpan(offset, length).Contains('\\')) { }

    internal JsonString(string s, int offset, int length, bool hasEscapes)
    {
        BaseString = s;
        Offset = offset;
        EscapedLength = length;
        _hasEscapes = hasEscapes;
    }

    public string BaseString { get; }

    public int Offset { get; }

    public int EscapedLength { get; }

    /// <summary>The length of the decoded text.</summary>
    public int Length => _hasEscapes ? ToString().Length : EscapedLength;

    private ReadOnlySpan<char> Escaped => BaseString.AsSpan(Offset, EscapedLength);

    public static bool operator ==(JsonString left, string? right) => left.Equals(right);

    public static bool operator !=(JsonString left, string? right) => !left.Equals(right);

    public override string ToString() => _hasEscapes ? Decode() : Escaped.ToString();

    public bool Equals(string? text) => text != null && (_hasEscapes ? Decode() == text : Escaped.SequenceEqual(text));

    /// <summary>The same text written with other escapes is another value.</summary>
    public bool Equals(JsonString other) => Escaped.SequenceEqual(other.Escaped);

    public override bool Equals(object? obj) =>
        obj switch
        {
            string text => Equals(text),
            JsonString other => Equals(other),
            _ => false,
        };

    public override int GetHashCode() => string.GetHashCode(Escaped);

    /// <summary>The text itself, or a shared copy of it: most keys come again and again.</summary>
    internal string ToSharedString(string?[] shared)
    {
        if (_hasEscapes || EscapedLength == 0)
            return ToString();
        var text = Escaped;
        ref var known = ref shared[(text[0] * 7 + text[^1] * 3 + text.Length) % shared.Length];
        if (known == null || !text.SequenceEqual(known))
            known = text.ToString();
        return known;
    }

    private string Decode()
    {
        var escaped = Escaped;
        var decoded = escaped.Length <= 256 ? stackalloc char[256] : new char[escaped.Length];
        var length = 0;
        for (var i = 0; i < escaped.Length; i++)
            decoded[length++] = escaped[i] == '\\' ? DecodeEscape(escaped, ref i) : escaped[i];
        return decoded[..length].ToString();
    }

    /// <param name="index">That of the backslash; then that of the escape's last character.</param>
    private char DecodeEscape(ReadOnlySpan<char> escaped, ref int index)
    {
        var letter = escaped[++index];
        return letter switch
        {
            '"' or '/' or '\\' => letter,
            'b' => '\b',
            'f' => '\f',
            'n' => '\n',
            'r' => '\r',
            't' => '\t',
            'u' => DecodeUnit(escaped, ref index),
            _ => throw Error(index, $"Invalid escape sequence '{letter}' at pos {Offset + index}."),
        };
    }

    private char DecodeUnit(ReadOnlySpan<char> escaped, ref int index)
    {
        var unit = 0;
        for (var digit = 0; digit < 4; digit++)
        {
            if (++index >= escaped.Length || !char.IsAsciiHexDigit(escaped[index]))
                throw Error(index, $"Invalid hex character at position {Offset + index}.");
            var hex = escaped[index];
            unit = (unit << 4) | (hex <= '9' ? hex - '0' : (hex | 0x20) - 'a' + 10);
        }
        return (char)unit;
    }

    private ParseException Error(int index, string message) =>
        new(message, TextLocation.Create(BaseString, 0, Offset + index, JsonReader.ErrorContext), Escaped.ToString());
}
