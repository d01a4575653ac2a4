namespace Lexaloo.Events;

/// <param name="PackageModel">None for what isn't sold for coins.</param>
public sealed record WordWheelPuzzlePricingInfo(
    WordWheelPuzzlePaymentType PuzzlePaymentType,
    PackageModel? PackageModel = null
)
{
    /// <summary>Stands in price lists for a scene.</summary>
    public const string Scene = "W2E";

    public int CoinCost => PackageModel?.CoinCost ?? 0;
}
