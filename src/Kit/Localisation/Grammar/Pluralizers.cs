/*
 * Chooses the plural form for a count by language; Locale picks one of these rules by language
 * code, and tests run from the narrowest case to the fallback.
 */
namespace Brisko.Content.QLocalization;

public static class Pluralizers
{
    public static readonly Pluralizer En = new(count => count == 1 ? Plural.Singular : Plural.Plural);

    public static readonly Pluralizer Fr = new(
        count => count <= 1 ? Plural.Singular : Plural.Plural,
        count => count <= 2 ? Plural.Singular : Plural.Plural
    );

    /// <summary>
    /// 2 gives Two and 103 gives Plural, but 11 and 102 give Singular.
    /// </summary>
    public static readonly Pluralizer Ar = new(
        count =>
            count == 2 ? Plural.Two
            : count % 100 is >= 3 and <= 10 ? Plural.Plural
            : Plural.Singular,
        count => count % 100 is >= 3 and <= 10 ? Plural.Plural : Plural.Singular
    );

    public static readonly Pluralizer Pl = new(count =>
        count == 1 ? Plural.Singular
        : IsFew(count) ? Plural.Few
        : Plural.Plural
    );

    /// <summary>
    /// 21 is Singular, 11 is Plural; Pl takes only 1 itself as Singular.
    /// </summary>
    public static readonly Pluralizer Ru = new(count =>
        count % 10 == 1 && count % 100 != 11 ? Plural.Singular
        : IsFew(count) ? Plural.Few
        : Plural.Plural
    );

    /// <summary>
    /// 22 is few, 12 isn't: the last two digits rule out 12 to 14.
    /// </summary>
    private static bool IsFew(long count) => count % 10 is >= 2 and <= 4 && count % 100 is not (>= 12 and <= 14);
}
