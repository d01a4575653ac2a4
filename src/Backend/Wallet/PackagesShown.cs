using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Somebody looks for packages. Features add those that aren't in the game's rows.</summary>
public sealed record PackagesShown(List<ShippedPackage> Packages);
