namespace Brisko.Core;

public sealed record PackageVersionIdentifier(Version Version, string Id);
