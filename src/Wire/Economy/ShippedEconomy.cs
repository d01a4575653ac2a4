namespace Lexaloo.Wire;

/// <summary>What can be owned and sold, as it was written in rows.</summary>
/// <param name="Products">By their ids.</param>
public sealed record ShippedEconomy(
    IReadOnlyDictionary<string, ShippedProduct> Products,
    IReadOnlyList<ShippedPackage> Packages
)
{
    public static ShippedEconomy None { get; } = new(new Dictionary<string, ShippedProduct>(), []);
}
