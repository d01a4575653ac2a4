using Brisko.DLC;

namespace Lexaloo.App;

/// <summary>Files of some groups. Each comes from the server of its own type of content.</summary>
public sealed class RemoteOnlyBatch(LexaDlcConfig config, string name) : Batch(config, name)
{
    private readonly Dictionary<string, ManifestGroup> _groups = [];

    public IReadOnlyCollection<string> GroupNames => _groups.Keys;

    /// <summary>Nothing has to be fetched.</summary>
    public bool IsLoadableWithoutDownload => Entries.All(IsPresent);

    public static bool IsPresent(BatchEntry entry) =>
        entry.File.LoadableFromStreamingAssets && entry.StreamingAssetsFileRef is { Exists: true }
        || entry.UncompressedFileRef is { Exists: true } file && file.Length == entry.File.Size;

    /// <returns>Whether there is such a group.</returns>
    public bool TryAddGroupByName(string groupName)
    {
        if (config.Manifests.FindGroup(groupName) is not { } group)
            return false;
        AddGroupAndDependencies(group, null, null);
        _groups[groupName] = group;
        return true;
    }

    /// <summary>Nobody needs what is obsolete.</summary>
    public override void AddGroup(ManifestGroup group, List<BatchEntry>? results)
    {
        foreach (var file in (group.Files ?? []).Where(static file => file.PublishLocation != PublishLocation.Obsolete))
            AddFile(group, file, results);
    }

    /// <summary>Whatever became of other groups.</summary>
    public bool DidGroupLoadSuccessfully(string groupName)
    {
        if (State != BatchState.Complete || !_groups.TryGetValue(groupName, out var group))
            return false;
        var needed = new HashSet<ManifestGroup> { group };
        group.GetRecursiveDependencies(needed);
        var files = needed.SelectMany(static one => one.Files ?? []).ToHashSet();
        return Entries.All(entry => !files.Contains(entry.File) || entry.State == BatchEntryState.Present);
    }

    protected override FileSystem? GetCdnFileSystem(ManifestFile file) =>
        config.GetCdnFileSystem(config.Manifests.GetOriginatingManifestType(file));
}
