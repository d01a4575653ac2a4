namespace Brisko.DLC;

public sealed class ManifestFile
{
    private static readonly char[] PathSeparators = ['/', '\\'];

    public ManifestFile() { }

    public ManifestFile(ManifestFile file)
    {
        Path = file.Path;
        Meta = file.Meta;
        Compress = file.Compress;
        PublishLocation = file.PublishLocation;
        LoadableFromStreamingAssets = file.LoadableFromStreamingAssets;
        Hash = file.Hash;
        Size = file.Size;
        CompressedHash = file.CompressedHash;
        CompressedSize = file.CompressedSize;
    }

    /// <summary>What the file is called; it is stored under its hashed path.</summary>
    public string? Path { get; set; }

    public object? Meta { get; set; }

    public bool Compress { get; set; }

    public PublishLocation PublishLocation { get; set; }

    /// <summary>The app's package holds the file and it may be used from there.</summary>
    public bool LoadableFromStreamingAssets { get; set; }

    /// <summary>SHA-1 in hexadecimal digits.</summary>
    public string? Hash { get; set; }

    public long Size { get; set; }

    /// <summary>None when the file is transferred as it is.</summary>
    public string? CompressedHash { get; set; }

    public long CompressedSize { get; set; }

    public bool IsProtoDB => Path?.EndsWith(".protodb", StringComparison.Ordinal) ?? false;

    /// <summary>Puts the hash before the extension: ui/star.png is stored as ui/star_HASH.png.</summary>
    public static string MakeHashedPath(string? path, string hash)
    {
        ArgumentNullException.ThrowIfNull(hash);
        path ??= string.Empty;
        var fileName = path.LastIndexOfAny(PathSeparators) + 1;
        var dot = path.LastIndexOf('.');
        return path.Insert(dot < fileName ? path.Length : dot, $"_{hash}");
    }

    public string MakeHashedPath(string hash) => MakeHashedPath(Path, hash);

    public FileRef? MakeUncompressedFileRef(FileSystem? fileSystem) => MakeFileRef(fileSystem, Hash);

    public FileRef? MakeCompressedFileRef(FileSystem? fileSystem) => MakeFileRef(fileSystem, CompressedHash);

    /// <summary>As the content server and the app's package hold the file.</summary>
    public FileRef? MakeCompressedOrUncompressedFileRef(FileSystem? fileSystem) =>
        MakeFileRef(fileSystem, CompressedHash ?? Hash);

    private FileRef? MakeFileRef(FileSystem? fileSystem, string? hash) =>
        fileSystem == null || hash == null ? null : new FileRef(fileSystem, MakeHashedPath(hash));
}
