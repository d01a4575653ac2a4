namespace Brisko.DLC;

/// <summary>
/// Finds the newest manifest that can be used among several places and keeps a copy of it. A loader is made for one load;
/// no more than one of its places may be such that a copy is needed before it can be read.
/// </summary>
public class ManifestLoader
{
    /// <param name="persistentFileRef">Where the loaded manifest is kept; also the first place to look.</param>
    /// <param name="tempFileRef">Holds a manifest that can't be read where it lies.</param>
    public ManifestLoader(
        FileRef persistentFileRef,
        FileRef tempFileRef,
        ManifestUtil manifestUtil,
        IFormatLogger? logger
    )
    {
        ArgumentNullException.ThrowIfNull(persistentFileRef);
        ArgumentNullException.ThrowIfNull(tempFileRef);
        ArgumentNullException.ThrowIfNull(manifestUtil);
        if (!tempFileRef.FileSystem.CanSeek)
            throw new ArgumentException("tempFileRef's FileSystem must support seeking!");
        PersistentFileRef = persistentFileRef;
        TempFileRef = tempFileRef;
        ManifestUtil = manifestUtil;
        Logger = logger;
        PrimaryFileRefs = [persistentFileRef];
    }

    public FileRef PersistentFileRef { get; }

    public FileRef TempFileRef { get; }

    /// <summary>The newest of these is taken, the last of several that are equally new.</summary>
    public List<FileRef> PrimaryFileRefs { get; }

    /// <summary>Without any of the others, the first of these that can be used is taken.</summary>
    public List<FileRef> FallbackFileRefs { get; } = [];

    /// <summary>Only a manifest of this very version can be used.</summary>
    public string? RequireManifestAppVersion { get; set; }

    /// <summary>Why manifests could not be read during the last load.</summary>
    public List<Exception> Exceptions { get; } = [];

    protected ManifestUtil ManifestUtil { get; }

    protected IFormatLogger? Logger { get; }

    /// <param name="fileRef">Where the manifest was found.</param>
    /// <returns>None when no manifest can be used.</returns>
    public virtual Manifest? Load(bool copyToPersistentDataPath, out FileRef? fileRef, StreamCopyArgs streamCopyArgs)
    {
        Exceptions.Clear();
        try
        {
            var manifest = LoadBestManifest(PrimaryFileRefs, out fileRef, out var fileToCopy, streamCopyArgs);
            if (manifest == null)
            {
                Logger?.WarningParams("No primary manifests could be loaded.  Trying fallbacks.");
                manifest = LoadFirstManifest(FallbackFileRefs, out fileRef, out fileToCopy, streamCopyArgs);
            }
            if (manifest == null)
                Logger?.ErrorParams("No manifests could be loaded!");
            else if (fileToCopy != null && copyToPersistentDataPath && fileRef != PersistentFileRef)
            {
                Logger?.TraceParams(
                    "Copying manifest {0} to persistent location: {1}",
                    fileToCopy.FullPath,
                    PersistentFileRef.FullPath
                );
                fileToCopy.CopyTo(PersistentFileRef, streamCopyArgs);
            }
            return manifest;
        }
        catch (Exception e)
        {
            Logger?.ErrorParams("Encountered exception {0} while trying to load manifest!", e);
            if (e is NullReferenceException && PersistentFileRef.Exists)
            {
                Logger?.ErrorParams(
                    "Deleting existing manifest {0} because we could not load it, and it may be corrupt",
                    PersistentFileRef.FullPath
                );
                PersistentFileRef.Delete();
            }
            throw;
        }
        finally
        {
            CleanupTempFile();
        }
    }

    public virtual Manifest? LoadBestManifest(
        IEnumerable<FileRef> fileRefs,
        out FileRef? bestFileRef,
        out FileRef? fileToCopyToPersistentPath,
        StreamCopyArgs streamCopyArgs
    )
    {
        (bestFileRef, fileToCopyToPersistentPath) = (null, null);
        Manifest? best = null;
        foreach (var candidate in fileRefs)
        {
            if (LoadManifest(candidate, out var loadRef, streamCopyArgs) is not { } manifest)
                continue;
            best = ChooseBestManifest(best, manifest);
            if (best == manifest)
                (bestFileRef, fileToCopyToPersistentPath) = (candidate, loadRef);
        }
        if (bestFileRef != null)
            Logger?.TraceParams("Best manifest: {0}", bestFileRef.FullPath);
        return best;
    }

    public virtual Manifest? LoadFirstManifest(
        IEnumerable<FileRef> fileRefs,
        out FileRef? fileRef,
        out FileRef? fileToCopyToPersistentPath,
        StreamCopyArgs streamCopyArgs
    )
    {
        foreach (var candidate in fileRefs)
        {
            if (LoadManifest(candidate, out fileToCopyToPersistentPath, streamCopyArgs) is not { } manifest)
                continue;
            Logger?.TraceParams("Manifest {0} successfully loaded.", candidate.FullPath);
            fileRef = candidate;
            return manifest;
        }
        (fileRef, fileToCopyToPersistentPath) = (null, null);
        return null;
    }

    /// <returns>The second of two that are equally new.</returns>
    public virtual Manifest? ChooseBestManifest(Manifest? a, Manifest? b) =>
        a == null || b != null && b.BuildTime >= a.BuildTime ? b : a;

    /// <param name="loadRef">The manifest itself or its copy.</param>
    /// <returns>None when there is none that can be used.</returns>
    public virtual Manifest? LoadManifest(FileRef? originalRef, out FileRef? loadRef, StreamCopyArgs streamCopyArgs)
    {
        loadRef = originalRef;
        if (originalRef == null || !Exists(originalRef))
            return null;
        Logger?.TraceParams("Attempting to load {0}", originalRef.FullPath);
        if (originalRef.FileSystem is HttpFileSystem || !originalRef.FileSystem.CanSeek)
        {
            Logger?.TraceParams(
                "Copying manifest {0} to temp location: {1}",
                originalRef.FullPath,
                TempFileRef.FullPath
            );
            originalRef.CopyTo(TempFileRef, streamCopyArgs with { MaxLength = ManifestUtil.MaxLength });
            loadRef = TempFileRef;
        }

        var manifest = ReadManifestFile(originalRef, loadRef!);
        if (CanUseManifest(manifest))
            return manifest;
        Logger?.TraceParams("CanUseManifest({0}) is false; skipping this manifest.", originalRef.FullPath);
        return null;
    }

    public virtual Manifest? ReadManifestFile(FileRef originalRef, FileRef loadRef)
    {
        using var stream = loadRef.OpenRead();
        try
        {
            return ManifestUtil.LoadFromArchive(stream, validateHash: true);
        }
        catch (Exception e)
        {
            Exceptions.Add(new Exception($"Failed to load manifest: {originalRef.FullPath}\n{e.Message}", e));
            return null;
        }
    }

    public virtual bool CanUseManifest(Manifest? manifest) =>
        manifest != null
        && (string.IsNullOrEmpty(RequireManifestAppVersion) || manifest.AppVersion == RequireManifestAppVersion);

    public virtual void CleanupTempFile()
    {
        try
        {
            if (!TempFileRef.Exists)
                return;
            Logger?.TraceParams("Deleting temp manifest file {0}.", TempFileRef.FullPath);
            TempFileRef.Delete();
        }
        catch (Exception e)
        {
            Logger?.ErrorParams("Manifest loader failed to clean up its temp manifest file; {0}", e);
        }
    }

    private bool Exists(FileRef candidate)
    {
        try
        {
            if (candidate.Exists)
                return true;
            Logger?.TraceParams("Manifest does not exist: {0}", candidate.FullPath);
        }
        catch (Exception e)
        {
            Logger?.TraceParams("Manifest 'Exists' check failed: {0}, {1}", candidate.FullPath, e);
        }
        return false;
    }
}
