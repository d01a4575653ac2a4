namespace Brisko.Content.QLocalization;

/// <summary>How well a form of a text fits the labels that are asked for.</summary>
internal static class VariationMatch
{
    private const int Nominative = (int)Case.Nominative << 5;
    private const int Two = (int)Plural.Two << 9;
    private const int Few = (int)Plural.Few << 9;
    private const int Many = (int)Plural.Plural << 9;

    /// <summary>The labels that are compared, each with the bit by which its mismatches count.</summary>
    private static readonly (int Mask, int Kind)[] Labels =
    [
        (LocStringAttributes.ArticleMask, 1),
        (LocStringAttributes.CaseMask, 2),
        (LocStringAttributes.PluralMask, 4),
        (LocStringAttributes.GenderMask, 8),
        (LocStringAttributes.ExtraMask, 16),
    ];

    /// <returns>
    /// Less for a better fit: the number of tolerated mismatches decides, then their kinds. None when a label
    /// contradicts what is asked for.
    /// </returns>
    public static int? Distance(
        ReadOnlySpan<LocStringAttributes> requested,
        ReadOnlySpan<LocStringAttributes> offered,
        bool ignoreCase
    )
    {
        if (requested.Length != offered.Length)
            return null;
        var distance = 0;
        for (var i = 0; i < requested.Length; i++)
        {
            foreach (var (mask, kind) in Labels)
            {
                var wanted = requested[i].Word & mask;
                var label = offered[i].Word & mask;
                if (wanted == label || (ignoreCase && mask == LocStringAttributes.CaseMask))
                    continue;
                if (!IsTolerated(wanted, label, mask))
                    return null;
                distance = (distance + 32) | kind;
            }
        }
        return distance;
    }

    // A form without the label fits all; the plural also stands in for finer numbers.
    private static bool IsTolerated(int wanted, int label, int mask) =>
        label == 0
        || mask switch
        {
            LocStringAttributes.CaseMask => wanted == 0 && label == Nominative,
            LocStringAttributes.PluralMask => wanted is Two or Few && label == Many,
            _ => false,
        };
}
