namespace Lexaloo.Wire;

public sealed record ShippedPackage(PackageGrant Grant, PackageResponse Package);
