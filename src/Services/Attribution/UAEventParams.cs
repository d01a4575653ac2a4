namespace Brisko.Metrics.UserAcquisition;

/// <summary>What a player did, for a network that brings players.</summary>
public sealed record UAEventParams(string EventName, IReadOnlyList<KeyValuePair<string, string?>> Parameters)
{
    public string? CurrencyCode { get; init; }

    public double Revenue { get; init; }

    public TransactionInfo? TransactionInfo { get; init; }
}
