using Lexaloo.Common.Enumerations;

namespace Lexaloo.Wire;

/// <param name="Picture">None for what nobody sees.</param>
/// <param name="Source">The feature through which it is earned or sold.</param>
public sealed record ShippedProduct(StringEnum<CoinProductType> Type, string? Picture, string? Source = null);
