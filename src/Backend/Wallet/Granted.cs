using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>What came out when a player was given a package.</summary>
/// <param name="Picture">The package's.</param>
public sealed record Granted(string Package, IReadOnlyList<PackageProductResponse> Products, string? Picture)
{
    /// <summary>Counts by product, as claims tell them.</summary>
    public Dictionary<string, string> Counts =>
        Products
            .GroupBy(line => line.ProductIdentifier!)
            .ToDictionary(lines => lines.Key, lines => $"{lines.Sum(line => (long)line.Quantity)}");
}
