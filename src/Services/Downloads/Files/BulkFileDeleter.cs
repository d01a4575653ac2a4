namespace Brisko.DLC;

/// <summary>Deletes everything that no manifest names any more.</summary>
public sealed class BulkFileDeleter
{
    private readonly FileSystem _fileSystem;
    private readonly IFormatLogger? _logger;

    public BulkFileDeleter(FileSystem fileSystem, IFormatLogger? logger)
    {
        ArgumentNullException.ThrowIfNull(fileSystem);
        _fileSystem = fileSystem;
        _logger = logger;
    }

    /// <summary>Whether to go on after a file that can't be deleted.</summary>
    public bool IgnoreDeleteExceptions { get; set; } = true;

    public HashSet<FileRef> FilesToKeep { get; } = [];

    /// <summary>Keeps their compressed forms too: those are transfers that go on later.</summary>
    public void KeepAllFilesInManifests(params Manifest[] manifests)
    {
        foreach (var file in manifests.SelectMany(manifest => manifest.AllFiles(null)))
        {
            Keep(file.MakeUncompressedFileRef(_fileSystem));
            Keep(file.MakeCompressedFileRef(_fileSystem));
        }
    }

    public void DeleteAllFilesNotInFilesToKeep()
    {
        foreach (var file in _fileSystem.ListAllFiles())
        {
            if (FilesToKeep.Contains(file))
            {
                _logger?.TraceParams(
                    "DeleteAllFilesNotInFilesToKeep: FilesToKeep contains {0}; skipping it.",
                    file.FullPath
                );
                continue;
            }
            try
            {
                file.Delete();
            }
            catch (Exception) when (IgnoreDeleteExceptions) { }
        }
    }

    private void Keep(FileRef? file)
    {
        if (file is not null)
            FilesToKeep.Add(file);
    }
}
