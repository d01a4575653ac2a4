namespace Brisko.Core.JsonUtil;

internal static class JsonEscape
{
    public const int MaxLength = 6;

    private const string Letters = "\b\t\n\f\r\"\\";
    private const string WrittenLetters = "btnfr\"\\";

    /// <summary>Writes the escape of a character: its letter if it has one, else its code.</summary>
    /// <param name="hexDigits">The 16 digits to write codes with.</param>
    /// <returns>How many characters were written.</returns>
    public static int Write(char character, string hexDigits, Span<char> output)
    {
        output[0] = '\\';
        if (character <= '\\' && Letters.IndexOf(character) is var letter and >= 0)
        {
            output[1] = WrittenLetters[letter];
            return 2;
        }
        output[1] = 'u';
        output[2] = hexDigits[character >> 12];
        output[3] = hexDigits[(character >> 8) & 15];
        output[4] = hexDigits[(character >> 4) & 15];
        output[5] = hexDigits[character & 15];
        return MaxLength;
    }
}
