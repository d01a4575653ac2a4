using System.Globalization;

namespace Brisko.Core.JsonUtil;

// A number begins at the last token.
public sealed partial class JsonReader
{
    // A product or quotient of two numbers that doubles hold exactly is rounded once, and so rightly.
    private const ulong LargestExact = 1ul << 53;
    private const int LargestExponent = 1_000_000;

    private const JsonToken ValueEnds =
        JsonToken.Whitespace
        | JsonToken.Text
        | JsonToken.ObjectBegin
        | JsonToken.ObjectEnd
        | JsonToken.ArrayBegin
        | JsonToken.ArrayEnd
        | JsonToken.Colon
        | JsonToken.Comma;

    private static readonly double[] exactPowersOf10 =
    [
        .. Enumerable.Range(0, 23).Select(exponent => double.Parse($"1E{exponent}", CultureInfo.InvariantCulture)),
    ];

    private bool IsAtDigit => position < text.Length && char.IsAsciiDigit(text[position]);

    /// <param name="min">The lowest value of the type; its complement is the highest one.</param>
    private long ParseInteger(long min, string type, string errorPrefix)
    {
        var negative = ParseSign(errorPrefix);
        if (text[position] == '0' && position + 1 < text.Length && !EndsValue(position + 1))
            ThrowError($"Leading 0 is detected while parsing {(type == "int" ? "an" : "a")} {type} value");

        // Kept negative, because there is one more of those.
        var value = 0L;
        for (; IsAtDigit; position++)
        {
            var digit = text[position] - '0';
            if (value < (min + digit) / 10)
                ThrowError($"The number exceeds the range of {type} type");
            value = value * 10 - digit;
        }
        if (position < text.Length && !EndsValue(position))
            ThrowError($"Unexpected character after {type} number");
        if (!negative && value == min)
            ThrowError($"The number exceeds the range of {type} type");
        return negative ? value : -value;
    }

    private double ParseNumber()
    {
        var negative = ParseSign("");
        var start = position;
        if (text[start] == '0' && start + 1 < text.Length && char.IsAsciiDigit(text[start + 1]))
            ThrowError("Leading 0 is detected while parsing a number");

        var mantissa = 0ul;
        var exponent = 0;
        ParseDigits(ref mantissa);
        var isWhole = position == text.Length || EndsValue(position);
        if (!isWhole && text[position] == '.')
        {
            position++;
            exponent = position;
            ParseDigits(ref mantissa);
            exponent -= position;
        }
        var end = position;
        var writtenExponent = position < text.Length && text[position] is 'e' or 'E' ? ParseExponent() : 0;
        if (position == text.Length ? !char.IsAsciiDigit(text[^1]) : !EndsValue(position))
            ThrowError("Unexpected character after number");

        exponent += writtenExponent;
        var magnitude =
            mantissa > LargestExact || Math.Abs(exponent) >= exactPowersOf10.Length
                ? ParseExactly(text.AsSpan(start, end - start), writtenExponent)
            : exponent < 0 ? mantissa / exactPowersOf10[-exponent]
            : mantissa * exactPowersOf10[exponent];

        // A whole zero has no sign.
        return !negative ? magnitude
            : isWhole ? 0 - magnitude
            : -magnitude;
    }

    private bool ParseSign(string errorPrefix)
    {
        position = tokenPosition;
        if (text[position] != '-')
            return false;
        position++;
        if (position == text.Length)
            ThrowError("Unexpected end of json after the '-' sign");
        if (!IsAtDigit)
            ThrowError($"{errorPrefix}Invalid char '{text[position]}' immediately after a sign char");
        return true;
    }

    /// <summary>Once the number is too large to be exact it only stays so.</summary>
    private void ParseDigits(ref ulong number)
    {
        var value = number;
        var rest = text.AsSpan(position);
        var length = 0;
        for (; length < rest.Length && char.IsAsciiDigit(rest[length]); length++)
            if (value <= LargestExact)
                value = value * 10 + (ulong)(rest[length] - '0');
        position += length;
        number = value;
    }

    private static double ParseExactly(ReadOnlySpan<char> digits, int exponent) =>
        exponent == 0
            ? double.Parse(digits, CultureInfo.InvariantCulture)
            : double.Parse($"{digits}E{exponent}", CultureInfo.InvariantCulture);

    private int ParseExponent()
    {
        position++;
        var negative = position < text.Length && text[position] == '-';
        if (negative)
            position++;
        if (position < text.Length && text[position] == '+')
            position++;

        var exponent = 0;
        for (; IsAtDigit; position++)
            exponent = Math.Min(exponent * 10 + text[position] - '0', LargestExponent);
        return negative ? -exponent : exponent;
    }

    private bool EndsValue(int index) => (TokenAt(index) & ValueEnds) != 0;
}
