namespace Brisko.Core;

/// <summary>What a package says of itself; the class name is the one under which reports know it.</summary>
public sealed record PackageDescription(string ClassName, Version? PackageVersion, Version? ReleaseVersion = null);
