using Brisko.DLC;
using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>The manifests of all types of content as one, which still knows where each file belongs.</summary>
public sealed class MergedManifest : Manifest
{
    private readonly Dictionary<DLCContentType, Manifest?> _parts;
    private readonly Dictionary<ManifestFile, DLCContentType> _types = [];
    private readonly Dictionary<string, ManifestGroup> _groups = [];
    private readonly Dictionary<string, (ManifestGroup Group, ManifestFile File)> _bundles = [];

    public MergedManifest(Manifest? primary, Manifest? permanent, Manifest? limitedTime)
    {
        _parts = new()
        {
            [DLCContentType.Primary] = primary,
            [DLCContentType.Permanent] = permanent,
            [DLCContentType.LimitedTime] = limitedTime,
        };
        Groups = [];
        foreach (var (type, part) in _parts)
        {
            foreach (var group in part?.Groups ?? [])
                Add(group, type);
        }
        Hash = string.Join('|', _parts.Values.OfType<Manifest>().Select(static part => part.GetIdentifierHash()));
    }

    /// <summary>Nobody may go on with earlier content.</summary>
    public bool IsRequired => _parts.Values.Any(static part => part.IsRequired());

    public Manifest? GetSubManifest(DLCContentType contentType) => _parts[contentType];

    /// <summary>With another manifest of one type.</summary>
    public MergedManifest With(DLCContentType contentType, Manifest? part)
    {
        Manifest? Part(DLCContentType type) => type == contentType ? part : _parts[type];
        return new(Part(DLCContentType.Primary), Part(DLCContentType.Permanent), Part(DLCContentType.LimitedTime));
    }

    public DLCContentType GetOriginatingManifestType(ManifestFile file) => _types[file];

    /// <summary>None where no manifest has it. What was published for a while goes before what stays.</summary>
    public ManifestGroup? FindGroup(string name) => _groups.GetValueOrDefault(name);

    public bool TryFindBundle(string guid, out (ManifestGroup Group, ManifestFile File) bundle) =>
        _bundles.TryGetValue(guid, out bundle);

    private void Add(ManifestGroup group, DLCContentType type)
    {
        // Each type has a catalogue, and all of them are needed together.
        if (group.Name == AssetGroups.Catalogs && _groups.TryGetValue(group.Name, out var catalogs))
            catalogs.Files = [.. catalogs.Files ?? [], .. group.Files ?? []];
        else
        {
            var own = group.Name == AssetGroups.Catalogs ? new() { Name = group.Name, Files = group.Files } : group;
            Groups!.Add(own);
            _groups[group.Name] = own;
        }
        var needed = new HashSet<ManifestGroup>();
        group.GetRecursiveDependencies(needed);
        foreach (var one in needed.Prepend(group))
        {
            foreach (var file in one.Files ?? [])
            {
                _types[file] = type;
                if (
                    file.PublishLocation != PublishLocation.Obsolete
                    && file.GetInternalBundleGuid() is { Length: > 0 } guid
                )
                    _bundles[guid] = (one, file);
            }
        }
    }
}
