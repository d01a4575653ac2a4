/*
 * Parses the number whose first character is at _tokenPosition and leaves _position just past it.
 * ParseInteger serves ReadInt and ReadLong and accepts only whole numbers within range;
 * ParseNumber serves ReadObject and IgnoreObject and gives a double. Both begin with ParseSign,
 * which sets _position, and both check what follows the number with EndsValue. ParseNumber gathers
 * the digits as an integer and scales it by a power of ten where that is exact, and leaves other
 * numbers to double.Parse.
 */
using System.Globalization;

namespace Brisko.Core.JsonUtil;

// A number begins at the last token.
public sealed partial class JsonReader
{
    // A product or quotient of two numbers that doubles hold exactly is rounded once, and so rightly.
    private const ulong LargestExact = 1ul << 53;
    /// <summary>
    /// Keeps ParseExponent within an int however many digits are written: the largest step is
    /// 1,000,000 * 10 + 9.
    /// </summary>
    private const int LargestExponent = 1_000_000;

    /// <summary>
    /// What may directly follow a number. Text is among them because commas between members may be
    /// missing, as in {"a":1"b":2}; letters are not, so 12n is an error.
    /// </summary>
    private const JsonToken ValueEnds =
        JsonToken.Whitespace
        | JsonToken.Text
        | JsonToken.ObjectBegin
        | JsonToken.ObjectEnd
        | JsonToken.ArrayBegin
        | JsonToken.ArrayEnd
        | JsonToken.Colon
        | JsonToken.Comma;

    /// <summary>
    /// 1E0 to 1E22, the powers of ten that a double holds exactly; 1E23 would already be rounded.
    /// </summary>
    private static readonly double[] ExactPowersOf10 =
    [
        .. Enumerable.Range(0, 23).Select(exponent => double.Parse($"1E{exponent}", CultureInfo.InvariantCulture)),
    ];

    private bool IsAtDigit => _position < _text.Length && char.IsAsciiDigit(_text[_position]);

    /// <param name="min">The lowest value of the type; its complement is the highest one.</param>
    private long ParseInteger(long min, string type, string errorPrefix)
    {
        var negative = ParseSign(errorPrefix);
        // A zero has to stand alone in an integer, so 01 and 0.5 are both stopped here.
        if (_text[_position] == '0' && _position + 1 < _text.Length && !EndsValue(_position + 1))
            ThrowError($"Leading 0 is detected while parsing {(type == "int" ? "an" : "a")} {type} value");

        // Kept negative, because there is one more of those.
        var value = 0L;
        for (; IsAtDigit; _position++)
        {
            var digit = _text[_position] - '0';
            // Tests for overflow before it happens; the division rounds towards zero. For an int
            // at -214748364, the digit 8 gives a limit of -214748364 and passes, reaching the
            // minimum exactly, while 9 gives -214748363 and throws.
            if (value < (min + digit) / 10)
                ThrowError($"The number exceeds the range of {type} type");
            value = value * 10 - digit;
        }
        if (_position < _text.Length && !EndsValue(_position))
            ThrowError($"Unexpected character after {type} number");
        // The minimum has no positive counterpart: 2147483648 gets this far as an int but is valid
        // only with a minus sign.
        if (!negative && value == min)
            ThrowError($"The number exceeds the range of {type} type");
        return negative ? value : -value;
    }

    private double ParseNumber()
    {
        var negative = ParseSign("");
        var start = _position;
        if (_text[start] == '0' && start + 1 < _text.Length && char.IsAsciiDigit(_text[start + 1]))
            ThrowError("Leading 0 is detected while parsing a number");

        var mantissa = 0ul;
        var exponent = 0;
        ParseDigits(ref mantissa);
        var isWhole = _position == _text.Length || EndsValue(_position);
        if (!isWhole && _text[_position] == '.')
        {
            _position++;
            // Start minus end of the fraction gives minus its length. 12.345 has the mantissa
            // 12345 and the exponent -3, so it becomes 12345 / 1000.
            exponent = _position;
            ParseDigits(ref mantissa);
            exponent -= _position;
        }
        var end = _position;
        var writtenExponent = _position < _text.Length && _text[_position] is 'e' or 'E' ? ParseExponent() : 0;
        if (_position == _text.Length ? !char.IsAsciiDigit(_text[^1]) : !EndsValue(_position))
            ThrowError("Unexpected character after number");

        exponent += writtenExponent;
        // 12.5e3 has the mantissa 125 and the exponent -1 + 3 = 2, which gives 125 * 100. A
        // mantissa above the limit may lack digits, so the text is parsed instead; that slice
        // still has its point, hence it gets the written exponent and not the combined one.
        var magnitude =
            mantissa > LargestExact || Math.Abs(exponent) >= ExactPowersOf10.Length
                ? ParseExactly(_text.AsSpan(start, end - start), writtenExponent)
            : exponent < 0 ? mantissa / ExactPowersOf10[-exponent]
            : mantissa * ExactPowersOf10[exponent];

        // A whole zero has no sign.
        return !negative ? magnitude
            : isWhole ? 0 - magnitude
            : -magnitude;
    }

    private bool ParseSign(string errorPrefix)
    {
        // Next has already stepped past the first character, so go back to it.
        _position = _tokenPosition;
        if (_text[_position] != '-')
            return false;
        _position++;
        if (_position == _text.Length)
            ThrowError("Unexpected end of json after the '-' sign");
        if (!IsAtDigit)
            ThrowError($"{errorPrefix}Invalid char '{_text[_position]}' immediately after a sign char");
        return true;
    }

    /// <summary>Once the number is too large to be exact it only stays so.</summary>
    private void ParseDigits(ref ulong number)
    {
        // Continues the number passed in, so that the fraction's digits join those before the
        // point. Stopping above 2^53 keeps the value below about 9.1E16, far from overflowing a
        // ulong, while length still counts all the digits.
        var value = number;
        var rest = _text.AsSpan(_position);
        var length = 0;
        for (; length < rest.Length && char.IsAsciiDigit(rest[length]); length++)
            if (value <= LargestExact)
                value = value * 10 + (ulong)(rest[length] - '0');
        _position += length;
        number = value;
    }

    private static double ParseExactly(ReadOnlySpan<char> digits, int exponent) =>
        exponent == 0
            ? double.Parse(digits, CultureInfo.InvariantCulture)
            : double.Parse($"{digits}E{exponent}", CultureInfo.InvariantCulture);

    private int ParseExponent()
    {
        _position++;
        var negative = _position < _text.Length && _text[_position] == '-';
        if (negative)
            _position++;
        if (_position < _text.Length && _text[_position] == '+')
            _position++;

        var exponent = 0;
        for (; IsAtDigit; _position++)
            exponent = Math.Min(exponent * 10 + _text[_position] - '0', LargestExponent);
        return negative ? -exponent : exponent;
    }

    /// <summary>
    /// The index must lie inside the text; callers check for its end first.
    /// </summary>
    private bool EndsValue(int index) => (TokenAt(index) & ValueEnds) != 0;
}
