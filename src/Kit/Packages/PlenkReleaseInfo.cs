namespace Brisko.Core;

public static class PlenkReleaseInfo
{
    private static readonly Version CurrentPlenkVersion = new(2024, 2, 0);

    /// <summary>
    /// The release of the packages that describe themselves. The newest version among them is the kit's; without any
    /// it is this release.
    /// </summary>
    public static ReleaseInfo GetInfo(params IReadOnlyCollection<PackageDescription> packages)
    {
        var identified = new List<PackageVersionIdentifier>();
        Version? newest = null;
        foreach (var package in packages)
        {
            var release = package.ReleaseVersion;
            if (package.PackageVersion != null && PackageDataManager.GetPackageId(package.ClassName) is { } id)
            {
                identified.Add(new PackageVersionIdentifier(package.PackageVersion, id));
                release ??= package.PackageVersion;
            }
            if (release > newest)
                newest = release;
        }
        return new ReleaseInfo(newest ?? CurrentPlenkVersion, identified);
    }
}
