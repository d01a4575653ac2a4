namespace Brisko.DLC;

/// <summary>Reads the JSON document of a manifest, the whole of it or nothing.</summary>
public sealed class ManifestDeserializer
{
    private readonly IWeaklyTypedJsonSerializer _jsonSerializer;

    public ManifestDeserializer(IWeaklyTypedJsonSerializer jsonSerializer)
    {
        ArgumentNullException.ThrowIfNull(jsonSerializer);
        _jsonSerializer = jsonSerializer;
    }

    /// <param name="validateHash">Whether the document must have the hash that it names.</param>
    public Manifest Deserialize(string json, bool validateHash)
    {
        if (_jsonSerializer.Deserialize(json) is not IReadOnlyDictionary<string, object?> document)
            throw new InvalidDataException("Failed to deserialize manifest from JSON.");
        if (validateHash)
            ValidateHash(document, json);

        var groups = new Dictionary<string, ManifestGroup>();
        return new Manifest
        {
            BuildTime = DictionaryUtil.GetNullableType<long>(document, "buildTime") ?? 0,
            AppVersion = DictionaryUtil.GetType<string>(document, "appVersion"),
            Hash = DictionaryUtil.GetType<string>(document, "hash"),
            Meta = document.GetValueOrDefault("meta"),
            Groups = DictionaryUtil.MapList<IReadOnlyDictionary<string, object?>, ManifestGroup>(
                document,
                "groups",
                group => ReadGroup(group, groups)
            ),
        };
    }

    private static void ValidateHash(IReadOnlyDictionary<string, object?> document, string json)
    {
        var value = document.GetValueOrDefault("hash")
            ?? throw new InvalidDataException("Manifest hash is missing or null.");
        if (value is not string hash)
            throw new InvalidDataException($"Manifest hash is a {value.GetType().Name} but it needs to be a string.");
        // The hash was taken while the placeholder still stood in its place.
        if (
            hash.Length == 0
            || ManifestSerializer.ComputeHash(json.Replace(hash, Manifest.kHashPlaceholder, StringComparison.Ordinal))
                != hash
        )
            throw new InvalidDataException("Manifest hash does not match its contents.");
    }

    /// <param name="groups">By name. A group may be named before it is read.</param>
    private static ManifestGroup ReadGroup(
        IReadOnlyDictionary<string, object?> source,
        Dictionary<string, ManifestGroup> groups
    )
    {
        var group = FindGroup(DictionaryUtil.GetType<string>(source, "name"));
        group.Meta = source.GetValueOrDefault("meta");
        group.Files = DictionaryUtil.MapList<IReadOnlyDictionary<string, object?>, ManifestFile>(
            source,
            "files",
            ReadFile
        );
        group.Groups = DictionaryUtil.MapList<string, ManifestGroup>(source, "groups", FindGroup);
        group.IsGlobal = DictionaryUtil.GetBool(source, "global", false);
        return group;

        ManifestGroup FindGroup(string? name)
        {
            ArgumentNullException.ThrowIfNull(name);
            if (!groups.TryGetValue(name, out var found))
                groups.Add(name, found = new ManifestGroup { Name = name });
            return found;
        }
    }

    private static ManifestFile ReadFile(IReadOnlyDictionary<string, object?> source)
    {
        var path = DictionaryUtil.GetType<string>(source, "path");
        var file = new ManifestFile
        {
            Path = path,
            PublishLocation = DictionaryUtil.GetEnum<PublishLocation>(source, "publishLocation", ignoreCase: true)
                ?? throw new InvalidDataException($"Failed to deserialize 'publishLocation' field for file '{path}'."),
            Meta = source.GetValueOrDefault("meta"),
            Compress = DictionaryUtil.GetBool(source, "compress", false),
            LoadableFromStreamingAssets = DictionaryUtil.GetBool(source, "loadableFromStreamingAssets", false),
            Hash = DictionaryUtil.GetType<string>(source, "hash"),
            Size = DictionaryUtil.GetNullableType<long>(source, "size") ?? 0,
            CompressedHash = DictionaryUtil.GetType<string>(source, "chash"),
            CompressedSize = DictionaryUtil.GetNullableType<long>(source, "csize") ?? 0,
        };
        CheckNames(file);
        return file;
    }

    /// <summary>Path and hashes make up the name under which the file is stored, which must stay in its folder.</summary>
    private static void CheckNames(ManifestFile file)
    {
        var path = (file.Path ?? string.Empty).Replace('\\', '/');
        if (Path.IsPathRooted(path) || path.Split('/').Contains(".."))
            throw new InvalidDataException($"The manifest names a file outside of its folder: '{file.Path}'.");
        if (!$"{file.Hash}{file.CompressedHash}".All(char.IsAsciiHexDigit))
            throw new InvalidDataException(
                $"The manifest gives file '{file.Path}' a hash that is no hexadecimal number."
            );
    }
}
