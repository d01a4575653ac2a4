using System.Diagnostics.CodeAnalysis;

namespace Brisko.Core.JsonUtil;

/// <summary>
/// Reads JSON token by token, so that a record is read without a tree in between:
/// <code>
/// reader.ReadObjectStart();
/// while (reader.ReadKey() is { } key)
///     if (key == "score")
///         score = reader.ReadInt();
///     else
///         reader.IgnoreObject();
/// </code>
/// Every kind of value may be null instead. Whatever else is not as asked is a <see cref="ParseException"/>, after which
/// the reader is of no more use. Commas between the members of an object may be missing.
/// </summary>
public sealed partial class JsonReader
{
    public const int MaxDepth = 512;

    internal const int ErrorContext = 32;

    private static readonly JsonToken[] Tokens = CreateTokens();

    private readonly string _text;
    private int _position;
    private int _tokenPosition;
    private int _depth;

    public JsonReader(string jsonString, int offset = 0)
    {
        _text = jsonString;
        _position = _tokenPosition = offset;
    }

    /// <summary>Reads on from where the other reader stands, which stays there.</summary>
    public JsonReader(JsonReader reader)
    {
        _text = reader._text;
        _position = reader._position;
        _tokenPosition = reader._tokenPosition;
        _depth = reader._depth;
    }

    /// <returns>False for null.</returns>
    public bool ReadObjectStart() => ReadStart(JsonToken.ObjectBegin);

    /// <returns>False for null.</returns>
    public bool ReadArrayStart() => ReadStart(JsonToken.ArrayBegin);

    /// <returns>The next key of the object; null at the end of the object.</returns>
    public JsonString? ReadKey()
    {
        var token = Next();
        if (token == JsonToken.ObjectEnd)
        {
            _depth--;
            return null;
        }
        if (token == JsonToken.Comma)
            token = Next();
        Expect(token, JsonToken.Text);
        var key = ParseJsonString();
        Expect(Next(), JsonToken.Colon);
        return key;
    }

    /// <returns>Whether the array has an element.</returns>
    public bool ReadArrayInitial()
    {
        if (Peek() != JsonToken.ArrayEnd)
            return true;
        Next();
        _depth--;
        return false;
    }

    /// <returns>Whether another element follows the one just read.</returns>
    public bool ReadArrayNext()
    {
        var token = Next();
        if (token == JsonToken.ArrayEnd)
        {
            _depth--;
            return false;
        }
        Expect(token, JsonToken.Comma);
        return true;
    }

    public void ReadNull() => TryReadNull(JsonToken.Undefined);

    public int? ReadInt() =>
        TryReadNull(JsonToken.Number) ? null : (int)ParseInteger(int.MinValue, "int", "ParseInt failed. ");

    public long? ReadLong() =>
        TryReadNull(JsonToken.Number) ? null : ParseInteger(long.MinValue, "long", "ParseLong failed. ");

    public bool? ReadBool() => TryReadNull(JsonToken.True | JsonToken.False) ? null : ParseBool();

    public JsonString? ReadString() => TryReadNull(JsonToken.Text) ? null : ParseJsonString();

    public JsonToken Peek() => FindToken("Cannot peek token");

    /// <summary>Goes past the first character of the next token.</summary>
    public JsonToken Next()
    {
        var token = FindToken("Cannot get token");
        _tokenPosition = _position++;
        return token;
    }

    [DoesNotReturn]
    public void ThrowError(string message) =>
        throw new ParseException(
            message,
            TextLocation.Create(_text, 0, _position, ErrorContext),
            _text[_tokenPosition.._position]
        );

    private static JsonToken[] CreateTokens()
    {
        var table = new JsonToken[256];
        for (var character = 0; character < table.Length; character++)
            table[character] = (char)character switch
            {
                'n' => JsonToken.Null,
                't' => JsonToken.True,
                'f' => JsonToken.False,
                '"' => JsonToken.Text,
                '-' or (>= '0' and <= '9') => JsonToken.Number,
                '{' => JsonToken.ObjectBegin,
                '}' => JsonToken.ObjectEnd,
                '[' => JsonToken.ArrayBegin,
                ']' => JsonToken.ArrayEnd,
                ':' => JsonToken.Colon,
                ',' => JsonToken.Comma,
                var other => char.IsWhiteSpace(other) ? JsonToken.Whitespace : JsonToken.Undefined,
            };
        return table;
    }

    private JsonToken TokenAt(int index) => _text[index] < Tokens.Length ? Tokens[_text[index]] : JsonToken.Undefined;

    private JsonToken FindToken(string errorAtEnd)
    {
        for (; _position < _text.Length; _position++)
            if (TokenAt(_position) is var token and not JsonToken.Whitespace)
                return token;
        ThrowError(errorAtEnd);
        return JsonToken.Undefined;
    }

    private void Expect(JsonToken actual, JsonToken expected)
    {
        if ((actual & expected) == 0)
            ThrowError($"Unexpected token '{actual}' expected '{expected}'");
    }

    private bool ReadStart(JsonToken begin)
    {
        if (TryReadNull(begin))
            return false;
        Enter();
        return true;
    }

    private void Enter()
    {
        if (++_depth > MaxDepth)
            ThrowError($"The text is nested more than {MaxDepth} levels deep");
    }

    /// <summary>Takes the next token, which must be a null or begin what is expected.</summary>
    private bool TryReadNull(JsonToken expected)
    {
        var token = Next();
        Expect(token, JsonToken.Null | expected);
        if (token != JsonToken.Null)
            return false;
        ParseLiteral("null", "null");
        return true;
    }

    private bool ParseBool()
    {
        var value = _text[_tokenPosition] == 't';
        ParseLiteral(value ? "true" : "false", "bool");
        return value;
    }

    private void ParseLiteral(string literal, string kind)
    {
        if (!_text.AsSpan(_tokenPosition).StartsWith(literal))
            ThrowError($"Unexpected string when {kind} expected at '{_tokenPosition}'");
        _position = _tokenPosition + literal.Length;
    }

    /// <summary>Goes from the opening quote past the closing one.</summary>
    private JsonString ParseJsonString()
    {
        if (_position == _text.Length)
            ThrowError("Dummy input string");

        var start = _position;
        var hasEscapes = false;
        while (true)
        {
            var next = _text.AsSpan(_position).IndexOfAny('"', '\\');
            if (next < 0 || _position + next + 1 == _text.Length && _text[_position + next] == '\\')
            {
                _position = _text.Length;
                ThrowError("Unbalanced input string");
            }
            _position += next + 1;
            if (_text[_position - 1] == '"')
                return new JsonString(_text, start, _position - 1 - start, hasEscapes);
            hasEscapes = true;
            _position++;
        }
    }
}
