using System.Collections.ObjectModel;

namespace Brisko.Content.QLocalization;

/// <summary>A text of a package with its grammar and its other forms.</summary>
public sealed class LocString
{
    private static readonly LocStringAttributes OneObject = new()
    {
        Article = Article.Indefinite,
        Plural = Plural.Singular,
    };

    /// <summary>The default form.</summary>
    public required LocText Value { get; init; }

    /// <summary>What the text is.</summary>
    public LocStringAttributes Attributes { get; init; }

    /// <summary>What the replacement at each position must be.</summary>
    public LocStringAttributes[] ReplacementAttributes { get; init; } = [];

    public LocVariationEntry[] Variations { get; init; } = [];

    /// <summary>The positions of the replacements that have names.</summary>
    public IReadOnlyDictionary<string, int> NamedParameters { get; init; } = ReadOnlyDictionary<string, int>.Empty;

    public LocStringAttributes GetReplacementAttributes(int position) =>
        position < ReplacementAttributes.Length ? ReplacementAttributes[position] : default;

    /// <summary>The form that fits replacements with these labels best; of equally good ones the first.</summary>
    /// <param name="ignoreCase">
    /// Whether the form decides the cases of the replacements: they aren't compared, but written into the labels.
    /// </param>
    public LocText GetBestVariation(bool ignoreCase, Span<LocStringAttributes> attributes)
    {
        if (Variations.Length == 0)
            return Value;
        var best = int.MaxValue;
        var chosen = Value;
        if (Attributes.IsObject && attributes is [var single])
        {
            if (VariationMatch.Distance([single], [OneObject], ignoreCase) is { } distance)
            {
                best = distance;
                TakeCases(attributes, [OneObject], ignoreCase);
            }
        }
        foreach (var variation in Variations)
        {
            if (
                VariationMatch.Distance(attributes, variation.Attributes, ignoreCase) is { } distance
                && distance < best
            )
            {
                best = distance;
                chosen = variation.Text;
                TakeCases(attributes, variation.Attributes, ignoreCase);
            }
        }
        return chosen;
    }

    private static void TakeCases(
        Span<LocStringAttributes> attributes,
        ReadOnlySpan<LocStringAttributes> chosen,
        bool ignoreCase
    )
    {
        for (var i = 0; ignoreCase && i < attributes.Length; i++)
            attributes[i] = attributes[i] with { Case = chosen[i].Case };
    }
}
