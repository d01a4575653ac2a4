using System.Globalization;

namespace Brisko.Content.QLocalization;

/// <summary>Writes dates in patterns that the texts of the current locale give.</summary>
public sealed class LocaleFormatter(TranslatorBase translator, LocaleSelectorBase localeSelector)
{
    private const string Formats = "QLocDateTimeFormats";

    /// <summary>The placeholders of stored patterns and what they are in the platform's.</summary>
    private static readonly (string Placeholder, string Pattern)[] DateFormats =
    [
        ("{d}", "d"),
        ("{dd}", "dd"),
        ("{m}", "M"),
        ("{M}", "MMMM"),
        ("{mm}", "MM"),
        ("{yyyy}", "yyyy"),
    ];

    /// <param name="type">The key of the pattern, as "longDate"; "date" stands in for a missing one.</param>
    /// <exception cref="FormatException">There is no pattern, or the platform can't use it.</exception>
    public string FormatDate(DateTime date, string type)
    {
        var locale = localeSelector.CurrentLocale;
        var key = new[] { type, "date" }.FirstOrDefault(key => translator.Exists(Formats, key));
        if (key is null)
            throw new FormatException($"There is no date pattern {type} for {locale.Code}.");
        var pattern = translator.GetOriginalString(Formats, key);
        foreach (var (placeholder, letters) in DateFormats)
            pattern = pattern.Replace(placeholder, letters);
        // A single letter would name one of the platform's own patterns.
        if (pattern.Length == 1)
            pattern = "%" + pattern;
        try
        {
            return date.ToString(pattern, locale.Culture);
        }
        catch (Exception e) when (e is FormatException or ArgumentOutOfRangeException)
        {
            throw new FormatException(
                string.Create(
                    CultureInfo.InvariantCulture,
                    $"Error formatting {date:O} in {type} by {pattern} with culture {locale.Code}: {e}"
                ),
                e
            );
        }
    }
}
