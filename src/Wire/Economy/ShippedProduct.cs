using Lexaloo.Common.Enumerations;

namespace Lexaloo.Wire;

/// <param name="Picture">None for what nobody sees.</param>
public sealed record ShippedProduct(StringEnum<CoinProductType> Type, string? Picture);
