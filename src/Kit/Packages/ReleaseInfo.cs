namespace Brisko.Core;

/// <summary>The version of the kit and of its packages, and the texts in which they are reported.</summary>
public sealed record ReleaseInfo(Version PlenkVersion, IReadOnlyList<PackageVersionIdentifier> Packages)
{
    public string VersionStatString => $"{PlenkVersion.Major}-{PlenkVersion.Minor}-{PlenkVersion.Build}";

    public string PackageStatString =>
        string.Join(
            ';',
            Packages
                .OrderBy(package => package.Id, StringComparer.Ordinal)
                .Select(package => $"{package.Id}-{package.Version}")
        );
}
