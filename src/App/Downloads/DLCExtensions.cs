using Brisko.DLC;
using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>What the game writes into the notes of manifests and their files.</summary>
public static class DLCExtensions
{
    internal const string CatalogKey = "is_catalog";
    internal const string CatalogIdKey = "catalog_id";
    internal const string GuidKey = "guid";

    public static bool IsCatalog(this ManifestFile file) => Find(file.Meta, CatalogKey) is true;

    public static string? GetCatalogId(this ManifestFile file) => Find(file.Meta, CatalogIdKey) as string;

    /// <summary>The name of a bundle, which its later versions keep; none for other files.</summary>
    public static string? GetInternalBundleGuid(this ManifestFile file) => Find(file.Meta, GuidKey) as string;

    public static bool IsAssetBundle(this ManifestFile file) => file.GetInternalBundleGuid() is { Length: > 0 };

    /// <summary>By which the back end knows the manifest.</summary>
    public static string? GetIdentifierHash(this Manifest? manifest) =>
        Find(manifest?.Meta, "override_hash") as string ?? manifest?.Hash;

    /// <summary>Short enough to be read out, a part for each type of content.</summary>
    public static string CreateSummarizedHash(this MergedManifest manifests) =>
        string.Join(
            '|',
            Enum.GetValues<DLCContentType>()
                .Select(type =>
                    manifests.GetSubManifest(type).GetIdentifierHash() is { Length: >= 10 } hash
                        ? $"{hash[..4]}-{hash[^4..]}"
                        : manifests.GetSubManifest(type).GetIdentifierHash()
                )
        );

    /// <summary>Nobody may go on with an earlier one.</summary>
    public static bool IsRequired(this Manifest? manifest) => Find(manifest?.Meta, "required_update") is true;

    private static object? Find(object? notes, string key) =>
        (notes as IReadOnlyDictionary<string, object?>)?.GetValueOrDefault(key);
}
