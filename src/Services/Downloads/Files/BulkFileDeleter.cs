namespace Brisko.DLC;

/// <summary>Deletes everything that no manifest names any more.</summary>
public sealed class BulkFileDeleter
{
    private readonly FileSystem fileSystem;
    private readonly IFormatLogger? logger;

    public BulkFileDeleter(FileSystem fileSystem, IFormatLogger? logger)
    {
        ArgumentNullException.ThrowIfNull(fileSystem);
        this.fileSystem = fileSystem;
        this.logger = logger;
    }

    /// <summary>Whether to go on after a file that can't be deleted.</summary>
    public bool IgnoreDeleteExceptions { get; set; } = true;

    public HashSet<FileRef> FilesToKeep { get; } = [];

    /// <summary>Keeps their compressed forms too: those are transfers that go on later.</summary>
    public void KeepAllFilesInManifests(params Manifest[] manifests)
    {
        foreach (var file in manifests.SelectMany(manifest => manifest.AllFiles(null)))
        {
            Keep(file.MakeUncompressedFileRef(fileSystem));
            Keep(file.MakeCompressedFileRef(fileSystem));
        }
    }

    public void DeleteAllFilesNotInFilesToKeep()
    {
        foreach (var file in fileSystem.ListAllFiles())
        {
            if (FilesToKeep.Contains(file))
            {
                logger?.TraceParams(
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
