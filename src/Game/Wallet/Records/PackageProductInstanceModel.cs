using Newtonsoft.Json;

namespace Lexaloo.Game;

/// <summary>A line of a package: a product, and how many of it.</summary>
public sealed record PackageProductInstanceModel(string ProductIdentifier, int Quantity)
{
    /// <summary>The one that all packages share.</summary>
    [JsonIgnore]
    public CoinProductModel Product { get; internal set; } = new();
}
