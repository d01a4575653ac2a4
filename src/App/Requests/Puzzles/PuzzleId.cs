using System.Globalization;
using Lexaloo.Common.Localisation;

namespace Lexaloo.App;

/// <summary>The day of a puzzle, which is its name too.</summary>
public readonly record struct PuzzleId(int Year, int Month, int Day)
{
    private const int Digits = 8;

    /// <returns>None unless it is eight digits.</returns>
    public static PuzzleId? FromIdString(string? text) =>
        text is { Length: Digits } && text.All(char.IsAsciiDigit)
            ? new(Number(text[..4]), Number(text[4..6]), Number(text[6..]))
            : null;

    public string ToIdString() => string.Create(CultureInfo.InvariantCulture, $"{Year:D4}{Month:D2}{Day:D2}");

    /// <summary>As "December 23, 2026", in the player's language.</summary>
    public string ToUserFriendlyString() => LocTimeUtils.GetLocalizedDate(new DateTime(Year, Month, Day));

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Year:D4}-{Month:D2}-{Day:D2}");

    private static int Number(string digits) => int.Parse(digits, CultureInfo.InvariantCulture);
}
