using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>A player has bought a package for coins. Who keeps what was in it can add to the answer.</summary>
public sealed record PackageSold(PackageResponse Package, PurchasePackageResponse Answer);
