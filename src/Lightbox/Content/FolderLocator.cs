namespace Lightbox;

/// <summary>Finds files in folders that lie over each other, the first on top.</summary>
public sealed class FolderLocator(IEnumerable<string> roots) : IContentLocator
{
    private readonly List<string> _roots = [.. roots];

    private readonly Dictionary<Type, FileKind> _kinds = [];

    /// <summary>The types whose files list the fields of the asset.</summary>
    internal IEnumerable<Type> Records => _kinds.Values.Where(static kind => kind.IsRecord).Select(kind => kind.Type);

    public bool Knows(Type type) => _kinds.ContainsKey(type);

    /// <summary>Lies below all others.</summary>
    public void AddRoot(string folder) => _roots.Add(folder);

    public void Add(FileKind kind) => _kinds[kind.Type] = kind;

    public bool Locate(object key, Type type, out IList<ContentLocation> found)
    {
        found = [];
        if (key is not string address || !_kinds.TryGetValue(type, out var kind) || !IsInside(address))
            return false;
        if (type == typeof(Sprite) && AtlasParts.TrySplit(address, out var atlas, out var part))
        {
            if (Locate(atlas, typeof(SpriteAtlas), out var atlases))
                found.Add(AtlasParts.LocationOf(address, atlases, part));
            return found.Count > 0;
        }
        foreach (var root in _roots)
        {
            foreach (var ending in kind.Endings)
            {
                var file = Path.Combine(root, kind.Folder, address.Replace('/', Path.DirectorySeparatorChar) + ending);
                if (!File.Exists(file))
                    continue;
                found.Add(LocationOf(file, address, kind));
                return true;
            }
        }
        return false;
    }

    /// <summary>The addresses of all assets of a type, in alphabetical order.</summary>
    public IReadOnlyList<string> List(Type type)
    {
        if (!_kinds.TryGetValue(type, out var kind))
            return [];
        return
        [
            .. from root in _roots
            let folder = Path.Combine(root, kind.Folder)
            where Directory.Exists(folder)
            from file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
            where kind.Endings.Contains(Path.GetExtension(file))
            let address = Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/')
            group address by address into one
            orderby one.Key
            select one.Key,
        ];
    }

    /// <summary>Files whose address leads to another one beside them.</summary>
    internal IEnumerable<string> FindHidden() =>
        from kind in _kinds.Values
        from root in _roots
        let folder = Path.Combine(root, kind.Folder)
        where kind.Endings.Length > 1 && Directory.Exists(folder)
        from file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
        let earlier = kind.Endings.TakeWhile(ending => ending != Path.GetExtension(file)).ToArray()
        where
            earlier.Length < kind.Endings.Length
            && Array.Exists(earlier, ending => File.Exists(Path.ChangeExtension(file, ending)))
        select file;

    private ContentLocation LocationOf(string file, string address, FileKind kind) =>
        new(
            file,
            kind.ProviderId,
            address,
            kind.Type,
            kind.From is { } from ? [LocationOf(file, address, _kinds[from])] : []
        );

    // An address that comes from elsewhere must not lead to other files of this machine.
    private static bool IsInside(string address) =>
        !Path.IsPathRooted(address) && !address.Split('/', '\\').Contains("..");
}
