using System.Globalization;

namespace Brisko.Content.QLocalization;

/// <summary>A language and region, with what its texts need: the platform's culture and its grammar.</summary>
public sealed class Locale : IEquatable<Locale>
{
    /// <summary>The grammar of the languages that differ from plain English counting.</summary>
    private static readonly Dictionary<
        string,
        (Pluralizer Pluralizer, Conjugator? Conjugator, Substituter? Substituter)
    > Grammars = new()
    {
        ["ar"] = (Pluralizers.Ar, null, null),
        ["da"] = (Pluralizers.En, null, Substituters.Da),
        ["de"] = (Pluralizers.En, Conjugators.De, Substituters.Da),
        ["en"] = (Pluralizers.En, null, Substituters.En),
        ["es"] = (Pluralizers.En, Conjugators.Es, null),
        ["fr"] = (Pluralizers.Fr, Conjugators.Fr, Substituters.Fr),
        ["it"] = (Pluralizers.En, Conjugators.It, null),
        ["nb"] = (Pluralizers.En, null, Substituters.No),
        ["nl"] = (Pluralizers.En, null, Substituters.Da),
        ["no"] = (Pluralizers.En, null, Substituters.No),
        ["pl"] = (Pluralizers.Pl, null, null),
        ["pt"] = (Pluralizers.En, Conjugators.Pt, null),
        ["ru"] = (Pluralizers.Ru, null, null),
        ["sv"] = (Pluralizers.En, null, Substituters.Sv),
    };

    /// <param name="localeCode">Language and region with an underscore between them, as "pt_BR".</param>
    public Locale(
        string localeCode,
        Pluralizer? pluralizer = null,
        Conjugator? conjugator = null,
        Substituter? substituter = null
    )
    {
        var grammar = Grammars.GetValueOrDefault(localeCode[..2].ToLowerInvariant());
        Code = localeCode;
        Pluralizer = pluralizer ?? grammar.Pluralizer ?? Pluralizers.En;
        Conjugator = conjugator ?? grammar.Conjugator;
        Substituter = substituter ?? grammar.Substituter;
    }

    public string Code { get; }

    /// <summary>Most locales are only offered, and never asked for theirs.</summary>
    public CultureInfo Culture => field ??= CultureOf(Name);

    public Pluralizer Pluralizer { get; }

    public Conjugator? Conjugator { get; }

    public Substituter? Substituter { get; }

    private string Name => Code.Replace('_', '-');

    public bool Equals(Locale? other) => Name.Equals(other?.Name, StringComparison.OrdinalIgnoreCase);

    public override bool Equals(object? obj) => Equals(obj as Locale);

    public override int GetHashCode() => StringComparer.OrdinalIgnoreCase.GetHashCode(Name);

    public override string ToString() => Code;

    private static CultureInfo CultureOf(string name)
    {
        var culture = new CultureInfo(name);
        // Few fonts have the narrow blank that some languages write within numbers and times.
        culture.NumberFormat.NumberGroupSeparator = Widen(culture.NumberFormat.NumberGroupSeparator);
        culture.NumberFormat.CurrencyGroupSeparator = Widen(culture.NumberFormat.CurrencyGroupSeparator);
        culture.DateTimeFormat.ShortTimePattern = Widen(culture.DateTimeFormat.ShortTimePattern);
        culture.DateTimeFormat.LongTimePattern = Widen(culture.DateTimeFormat.LongTimePattern);
        if (name.Equals("th-TH", StringComparison.OrdinalIgnoreCase))
        {
            // The platform puts the word for "day" before each name.
            culture.DateTimeFormat.DayNames = ["อาทิตย์", "จันทร์", "อังคาร", "พุธ", "พฤหัสบดี", "ศุกร์", "เสาร์"];
            culture.DateTimeFormat.ShortestDayNames = ["อา", "จ", "อ", "พ", "พฤ", "ศ", "ส"];
        }
        return culture;
    }

    private static string Widen(string text) => text.Replace('\u202F', '\u00A0');
}
