namespace Brisko.Content.QLocalization;

/// <summary>The number that a language uses for a count.</summary>
/// <param name="forIntegral">The rule for whole counts, without their sign.</param>
/// <param name="forFractional">The rule for other counts, without their sign; plural where a language has none.</param>
public sealed class Pluralizer(Func<long, Plural> forIntegral, Func<decimal, Plural>? forFractional = null)
{
    public Plural ForDecimal(decimal count)
    {
        count = Math.Abs(count);
        if (count % 1 != 0)
            return forFractional?.Invoke(count) ?? Plural.Plural;
        // No rule looks at more than the last digits.
        return forIntegral((long)(count > long.MaxValue ? count % 10000 : count));
    }
}
