using Lexaloo.Common.Enumerations;

namespace Lexaloo.Wire;

/// <summary>What can be owned and sold, as it was written in rows.</summary>
/// <param name="Products">Their kinds, by their ids.</param>
public sealed record ShippedEconomy(
    IReadOnlyDictionary<string, StringEnum<CoinProductType>> Products,
    IReadOnlyList<ShippedPackage> Packages
)
{
    public static ShippedEconomy None { get; } = new(new Dictionary<string, StringEnum<CoinProductType>>(), []);
}
