using Brisko.DLC;
using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>
/// The manifests that ship. Of the files they name only what a server may renew; other groups of the game are there without
/// a download, and so without files.
/// </summary>
internal static class ShippedManifests
{
    // What a server publishes is newer.
    private const long BuildTime = 1;

    /// <param name="appVersion">Of the release: it takes no content that was published for another one.</param>
    /// <param name="files">What ships beside them, by paths.</param>
    /// <param name="themes">Each is a group called like its folder.</param>
    public static Dictionary<DLCContentType, Manifest> Make(
        string appVersion,
        IReadOnlyDictionary<string, byte[]> files,
        IEnumerable<string> themes
    )
    {
        return new()
        {
            [DLCContentType.Primary] = new()
            {
                BuildTime = BuildTime,
                AppVersion = appVersion,
                Groups =
                [
                    new()
                    {
                        Name = AssetGroups.Catalogs,
                        Files =
                        [
                            File(
                                ShippedFiles.Catalog,
                                new()
                                {
                                    [DLCExtensions.CatalogKey] = true,
                                    [DLCExtensions.CatalogIdKey] = ContentCatalogs.MainCatalogId,
                                }
                            ),
                        ],
                    },
                    new() { Name = AssetGroups.ProtoData, Files = [File(ShippedFiles.Database)] },
                    .. from name in (string[])
                        [
                            AssetGroups.Baseline,
                            AssetGroups.Tier1,
                            AssetGroups.GameboardBase,
                            AssetGroups.WordGraph,
                            AssetGroups.Lexa1,
                            .. themes,
                        ]
                    select new ManifestGroup { Name = name, Files = [] },
                ],
            },
            [DLCContentType.Permanent] = Empty(),
            [DLCContentType.LimitedTime] = Empty(),
        };

        ManifestFile File(string path, Dictionary<string, object?>? notes = null) =>
            new()
            {
                Path = path,
                Meta = notes,
                PublishLocation = PublishLocation.Client,
                LoadableFromStreamingAssets = true,
                Hash = HashUtil.ComputeSHA1HashString(files[path]),
                Size = files[path].Length,
            };
    }

    private static Manifest Empty() => new() { BuildTime = BuildTime, Groups = [] };
}
