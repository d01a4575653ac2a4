/*
 * Keeps one manifest hash for each DLCContentType and lets callers read or replace it by type.
 * GetHash and SetHash map a type to its property, and IsEmpty and Update loop over the enum
 * through them. JSON uses snake-case keys, whereas AsDictionary uses camel case.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>Which lists of content are the latest, one for each type; an empty one isn't known.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed record ManifestHashesCollection
{
    public string? PrimaryManifestHash { get; set; }
    public string? PermanentManifestHash { get; set; }
    public string? LimitedTimeManifestHash { get; set; }

    /// <summary>
    /// Computed from the hashes, so it is kept out of the JSON. Null and "" both count as empty.
    /// </summary>
    [JsonIgnore]
    public bool IsEmpty => Enum.GetValues<DLCContentType>().All(type => string.IsNullOrEmpty(GetHash(type)));

    public string? GetHash(DLCContentType contentType) =>
        contentType switch
        {
            DLCContentType.Primary => PrimaryManifestHash,
            DLCContentType.Permanent => PermanentManifestHash,
            DLCContentType.LimitedTime => LimitedTimeManifestHash,
            _ => throw new ArgumentOutOfRangeException(nameof(contentType), "Invalid type for manifest hash"),
        };

    /// <summary>
    /// Stores null or "" as given, so this can clear a hash, which Update can't.
    /// </summary>
    public void SetHash(DLCContentType contentType, string? hash)
    {
        switch (contentType)
        {
            case DLCContentType.Primary:
                PrimaryManifestHash = hash;
                break;
            case DLCContentType.Permanent:
                PermanentManifestHash = hash;
                break;
            case DLCContentType.LimitedTime:
                LimitedTimeManifestHash = hash;
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(contentType), "Invalid type for manifest hash");
        }
    }

    /// <summary>Takes over the hashes that the other one knows.</summary>
    public void Update(ManifestHashesCollection updatedHashes)
    {
        // Empty hashes are skipped: "a;b;" updated with ";c;d" becomes "a;c;d".
        foreach (var type in Enum.GetValues<DLCContentType>())
            if (updatedHashes.GetHash(type) is { Length: > 0 } hash)
                SetHash(type, hash);
    }

    /// <summary>
    /// A snapshot with all three keys, even where the value is null.
    /// </summary>
    public Dictionary<string, string?> AsDictionary() =>
        new()
        {
            ["primaryManifestHash"] = PrimaryManifestHash,
            ["permanentManifestHash"] = PermanentManifestHash,
            ["limitedTimeManifestHash"] = LimitedTimeManifestHash,
        };

    /// <summary>
    /// Null prints as nothing, but both semicolons stay, as in "a;;c".
    /// </summary>
    public override string ToString() => $"{PrimaryManifestHash};{PermanentManifestHash};{LimitedTimeManifestHash}";
}
