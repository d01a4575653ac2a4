using System.Text;

namespace Brisko.DLC;

/// <summary>Writes the JSON document that <see cref="ManifestDeserializer"/> reads.</summary>
public sealed class ManifestSerializer
{
    private readonly IWeaklyTypedJsonSerializer _jsonSerializer;

    public ManifestSerializer(IWeaklyTypedJsonSerializer jsonSerializer)
    {
        ArgumentNullException.ThrowIfNull(jsonSerializer);
        _jsonSerializer = jsonSerializer;
    }

    /// <summary>The document gets its own hash, whatever the manifest says.</summary>
    public string Serialize(Manifest manifest)
    {
        var json = _jsonSerializer.Serialize(
            new Dictionary<string, object?>
            {
                ["buildTime"] = manifest.BuildTime,
                ["appVersion"] = manifest.AppVersion,
                ["hash"] = Manifest.kHashPlaceholder,
                ["meta"] = manifest.Meta,
                ["groups"] = manifest.Groups?.ConvertAll(Describe),
            }
        );
        return json.Replace(Manifest.kHashPlaceholder, ComputeHash(json), StringComparison.Ordinal);
    }

    /// <param name="json">The document with the placeholder as its hash.</param>
    internal static string ComputeHash(string json) => HashUtil.ComputeSHA1HashString(Encoding.UTF8.GetBytes(json));

    private static object? Describe(ManifestGroup group) =>
        new Dictionary<string, object?>
        {
            ["name"] = group.Name,
            ["meta"] = group.Meta,
            ["files"] = group.Files?.ConvertAll(Describe),
            ["groups"] = group.Groups?.ConvertAll(needed => needed.Name),
            ["global"] = group.IsGlobal,
        };

    private static object? Describe(ManifestFile file) =>
        new Dictionary<string, object?>
        {
            ["path"] = file.Path,
            ["publishLocation"] = file.PublishLocation.ToString(),
            ["meta"] = file.Meta,
            ["compress"] = file.Compress,
            ["loadableFromStreamingAssets"] = file.LoadableFromStreamingAssets,
            ["hash"] = file.Hash,
            ["size"] = file.Size,
            ["chash"] = file.CompressedHash,
            ["csize"] = file.CompressedSize,
        };
}
