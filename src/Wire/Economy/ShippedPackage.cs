namespace Lexaloo.Wire;

/// <param name="Rolls">What may be in it, if its contents are a surprise.</param>
public sealed record ShippedPackage(PackageGrant Grant, PackageResponse Package, IReadOnlyList<RollItem> Rolls);
