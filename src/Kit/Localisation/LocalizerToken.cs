namespace Brisko.Content.QLocalization;

/// <summary>A replacement that is a text itself, as a noun, and takes the form that its message asks for.</summary>
public sealed class LocalizerToken
{
    /// <summary>Stands where there is no text to take.</summary>
    internal static readonly LocalizerToken Empty = new(new Locale("en_US"), new LocString { Value = "" });

    private readonly Locale _locale;
    private readonly LocString? _text;

    internal LocalizerToken(Locale locale, LocString? text, decimal? count = null)
    {
        _locale = locale;
        _text = text;
        Attributes = (text?.Attributes ?? default) with
        {
            Plural = count is { } number ? locale.Pluralizer.ForDecimal(number) : Plural.Singular,
        };
    }

    public LocStringAttributes Attributes { get; }

    public override string ToString() => GetText(Attributes) ?? "";

    /// <returns>The form with these labels; none when the text is missing.</returns>
    internal string? GetText(LocStringAttributes attributes)
    {
        var form = _text?.GetBestVariation(ignoreCase: false, [attributes]).ToString();
        return form is not null && attributes.IsPossessive && _locale.Substituter is { } possessive
            ? possessive(form)
            : form;
    }
}
