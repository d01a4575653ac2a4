using System.Globalization;

namespace Brisko.Core.JsonUtil;

internal static class JsonEscape
{
    /// <param name="digits">How the code is written of a character without a letter of its own.</param>
    public static string Of(char character, string digits) =>
        character switch
        {
            '\b' => @"\b",
            '\t' => @"\t",
            '\n' => @"\n",
            '\f' => @"\f",
            '\r' => @"\r",
            '"' => "\\\"",
            '\\' => @"\\",
            _ => @"\u" + ((int)character).ToString(digits, CultureInfo.InvariantCulture),
        };
}
