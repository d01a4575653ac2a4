/*
 * Turns one JSON text into dictionaries, lists, strings, longs, doubles, bools and nulls.
 * TryParseValue looks at the next token and passes it to the method for its kind; objects and
 * arrays call it again for what they hold. They share one position, which moves past whatever has
 * been read. False means that the text is beyond use, and goes up through the callers until Parse
 * gives null. An instance serves for one call of Parse, since the position isn't set back.
 */
using System.Globalization;
using System.Text;

namespace Brisko.Core.JsonUtil;

public static partial class Json
{
    /// <summary>
    /// Commas may be missing or repeated. A number that is none becomes null, and so does an unknown word as the value of
    /// a member; whatever else is malformed leaves nothing of the text.
    /// </summary>
    private sealed class Parser(string json)
    {
        private const string WordBreaks = " \t\n\r{}[],:\"";

        private int _position;
        private int _depth;
        private bool _hasLogged;

        /// <summary>
        /// What follows the first value isn't looked at.
        /// </summary>
        public object? Parse() => TryParseValue(out var value, mayBeUnknown: true) ? value : null;

        private bool TryParseValue(out object? value, bool mayBeUnknown)
        {
            value = null;
            switch (NextToken())
            {
                case '{':
                    return TryParseObject(out value);
                case '[':
                    return TryParseArray(out value);
                case '"':
                    value = ParseString();
                    return value != null;
                case '-' or (>= '0' and <= '9'):
                    value = ParseNumber(NextWord());
                    return true;
                case ',':
                    // The value is left out, as in {"a":,"b":1}, where a becomes null. The comma
                    // stays for the caller to skip.
                    return mayBeUnknown;
                case null or '}' or ']' or ':':
                    return false;
            }

            switch (NextWord())
            {
                case "true":
                    value = true;
                    return true;
                case "false":
                    value = false;
                    return true;
                case "null":
                    return true;
                default:
                    // Case matters, so True is an unknown word: null as the value of a member, but
                    // in an array it spoils the whole text.
                    return mayBeUnknown;
            }
        }

        private bool TryParseObject(out object? value)
        {
            var members = new Dictionary<string, object?>();
            value = members;
            // Bounds the recursion, so that too deep a nesting gives null and not a stack
            // overflow. Only success counts down again, as a failure ends the whole parse.
            if (++_depth > JsonReader.MaxDepth)
                return false;

            _position++;
            while (NextTokenAfterCommas() != '}')
            {
                // The order matters: ParseString starts at the key's opening quote and leaves the
                // position behind the closing one, where the colon is due.
                if (NextToken() != '"' || ParseString() is not { } key || NextToken() != ':')
                    return false;
                _position++;
                if (!TryParseValue(out var member, mayBeUnknown: true))
                    return false;
                // Of members with the same key the last one wins.
                members[key] = member;
            }
            _position++;
            _depth--;
            return true;
        }

        private bool TryParseArray(out object? value)
        {
            var elements = new List<object?>();
            value = elements;
            if (++_depth > JsonReader.MaxDepth)
                return false;

            _position++;
            while (NextTokenAfterCommas() != ']')
            {
                if (!TryParseValue(out var element, mayBeUnknown: false))
                    return false;
                elements.Add(element);
            }
            _position++;
            _depth--;
            return true;
        }

        /// <returns>The first character of the next token, which stays; null at the end.</returns>
        private char? NextToken()
        {
            while (_position < json.Length && json[_position] is ' ' or '\t' or '\n' or '\r')
                _position++;
            return _position < json.Length ? json[_position] : null;
        }

        private char? NextTokenAfterCommas()
        {
            while (NextToken() == ',')
                _position++;
            return NextToken();
        }

        private ReadOnlySpan<char> NextWord()
        {
            var rest = json.AsSpan(_position);
            // The break itself stays for the next token; without one the word reaches to the end
            // of the text.
            var length = rest.IndexOfAny(WordBreaks);
            var word = length < 0 ? rest : rest[..length];
            _position += word.Length;
            return word;
        }

        private object? ParseNumber(ReadOnlySpan<char> word)
        {
            // The spelling decides the type: 12 is a long, 12.0 and 1e3 are doubles.
            // 9223372036854775808 is one too large for a long and becomes null, not a double.
            var isDouble = word.IndexOfAny(".eE") >= 0;
            if (isDouble && double.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var real))
                return real;
            if (
                !isDouble
                && long.TryParse(word, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var whole)
            )
                return whole;

            // Once a text: it may be full of them.
            if (!_hasLogged)
                Log.Error(
                    new FormatException($"'{word}' is no number, or too large a one."),
                    $"QMiniJSON {(isDouble ? "Double" : "Int64")}.Parse threw an exception: "
                );
            _hasLogged = true;
            return null;
        }

        /// <returns>Null when the text has no end or an escape no character.</returns>
        private string? ParseString()
        {
            _position++;
            // Stays null until the first escape, so that a plain string is cut from the text in
            // one piece.
            StringBuilder? decoded = null;
            while (json.AsSpan(_position).IndexOfAny('"', '\\') is var length and >= 0)
            {
                var plain = json.AsSpan(_position, length);
                // Goes past the quote or backslash, which the next line looks back at. In "a\nb"
                // the first round takes a and the escape, the second takes b and the closing
                // quote.
                _position += length + 1;
                if (json[_position - 1] == '"')
                    return decoded == null ? plain.ToString() : decoded.Append(plain).ToString();

                decoded = (decoded ?? new StringBuilder()).Append(plain);
                // The backslash may be the last character, and then there is no letter to decode.
                if (_position == json.Length || !TryDecodeEscape(decoded))
                    return null;
            }
            return null;
        }

        /// <summary>An escape that JSON doesn't know is left out.</summary>
        private bool TryDecodeEscape(StringBuilder decoded)
        {
            var letter = json[_position++];
            if (letter == 'u')
            {
                if (
                    _position + 4 > json.Length
                    || !ushort.TryParse(
                        json.AsSpan(_position, 4),
                        NumberStyles.AllowHexSpecifier,
                        CultureInfo.InvariantCulture,
                        out var unit
                    )
                )
                    return false;
                // This is one UTF-16 unit: a character that needs two comes as two escapes,
                // appended one after the other.
                decoded.Append((char)unit);
                _position += 4;
            }
            else if (letter is '"' or '/' or '\\')
                decoded.Append(letter);
            else if ("bfnrt".IndexOf(letter) is var index and >= 0)
                decoded.Append("\b\f\n\r\t"[index]);
            return true;
        }
    }
}
