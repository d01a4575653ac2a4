using Brisko.Core.QLogger;
using Brisko.DLC;
using Lexaloo.Common.Tasks;
using Lexaloo.Wire;
using Quondle.DLC;

namespace Lexaloo.App;

/// <summary>Finds the manifests of one type of content: those on the device, and the one that the back end wants.</summary>
/// <param name="requiredVersion">Of the app's content, where a manifest belongs to one build.</param>
internal sealed class DLCManifestLoader(
    DLCContentType contentType,
    ManifestHashManager hashes,
    string? requiredVersion = null
)
{
    public DLCContentType ContentType => contentType;

    private string FileName => GetLocalManifestFileName(contentType);

    /// <summary>As it ships, and as the latest one that was fetched is kept.</summary>
    public static string GetLocalManifestFileName(DLCContentType contentType) =>
        contentType == DLCContentType.Primary ? "manifest.zip" : $"manifest_{contentType}.zip";

    /// <summary>The newest on the device; the one that shipped, if the other is no newer. None when neither is sound.</summary>
    /// <param name="shippedOnly">What was fetched isn't trusted.</param>
    public Manifest? LoadStartupManifest(LexaDlcConfig config, bool shippedOnly)
    {
        var stored = new FileRef(config.PersistentDataFileSystem!, FileName);
        var loader = new ManifestLoader(stored, Temporary(config), QuondleDLCInitHelper.ManifestUtil, config.Logger)
        {
            RequireManifestAppVersion = requiredVersion,
        };
        if (shippedOnly)
            loader.PrimaryFileRefs.Clear();
        loader.PrimaryFileRefs.Add(new FileRef(config.StreamingAssetsFileSystem!, FileName));
        return loader.Load(copyToPersistentDataPath: false, out _, default);
    }

    public bool IsExpectedHashLoaded(LexaDlcConfig config) =>
        hashes.GetExpectedManifestHash(contentType) is not { } hash
        || hash == config.Manifests.GetSubManifest(contentType).GetIdentifierHash();

    /// <summary>The one that the back end wants, from wherever it is. None when it can't be had.</summary>
    public async Task<Manifest?> LoadExpectedManifest(LexaDlcConfig config)
    {
        if (IsExpectedHashLoaded(config))
            return config.Manifests.GetSubManifest(contentType);
        var hash = hashes.GetExpectedManifestHash(contentType)!;
        if (config.GetCdnFileSystem(contentType) is not { } server)
            return null;
        var name = ManifestFile.MakeHashedPath("manifest.zip", hash);
        var loader = new TargetedManifestLoader(
            hash,
            new FileRef(config.PersistentDataFileSystem!, name),
            Temporary(config),
            config.Logger
        )
        {
            RequireManifestAppVersion = requiredVersion,
        };
        loader.FallbackFileRefs.Add(new FileRef(server, name));
        try
        {
            // The server may take its time.
            var manifest = await Aside.Run(() => loader.Load(copyToPersistentDataPath: true, out _, default));
            if (manifest is null)
                Log<DLCSystemCoordinator>.Warn(
                    "The manifest {0} can't be used. {1}",
                    hash,
                    string.Join('\n', loader.Exceptions.Select(static reason => reason.Message))
                );
            return manifest;
        }
        catch (Exception e)
        {
            Log<DLCSystemCoordinator>.Warn(e, "Failed to fetch the manifest {0}.", hash);
            return null;
        }
    }

    /// <summary>Has the next start begin with what is in use now.</summary>
    public void Persist(LexaDlcConfig config)
    {
        if (config.Manifests.GetSubManifest(contentType).GetIdentifierHash() is not { } hash)
            return;
        var fetched = new FileRef(config.PersistentDataFileSystem!, ManifestFile.MakeHashedPath("manifest.zip", hash));
        if (fetched.Exists)
            fetched.CopyTo(new FileRef(config.PersistentDataFileSystem!, FileName), default);
    }

    /// <summary>Has the next start begin with what ships.</summary>
    public void Forget(LexaDlcConfig config)
    {
        var stored = new FileRef(config.PersistentDataFileSystem!, FileName);
        try
        {
            if (stored.Exists)
                stored.Delete();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log<DLCSystemCoordinator>.Warn(e, "{0} can't be deleted", FileName);
        }
    }

    public void KeepManifestFiles(LexaDlcConfig config, BulkFileDeleter deleter)
    {
        deleter.FilesToKeep.Add(new FileRef(config.PersistentDataFileSystem!, FileName));
        if (hashes.GetExpectedManifestHash(contentType) is { } hash)
        {
            deleter.FilesToKeep.Add(
                new FileRef(config.PersistentDataFileSystem!, ManifestFile.MakeHashedPath("manifest.zip", hash))
            );
        }
    }

    // Loads of different types may run side by side.
    private FileRef Temporary(LexaDlcConfig config) =>
        new(config.PersistentDataFileSystem!, $"tempManifest_{contentType}.zip");
}
