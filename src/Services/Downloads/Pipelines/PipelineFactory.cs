/*
 * Decides for each batch entry between leaving a packaged file where it is, copying a file with a
 * hash check, and inflating one that comes compressed. CreatePipeline looks at the file references
 * of the entry, sets its LoadableFileRef, opens the files that are needed and hands them to the
 * pipeline, which closes them on disposal. Opening makes a file that is missing, so creating a
 * pipeline can already change the device.
 */
namespace Brisko.DLC;

/// <summary>Chooses how a file gets to its place.</summary>
public class PipelineFactory
{
    private readonly ICompressorFactory _compressorFactory;
    private readonly IFormatLogger? _logger;

    public PipelineFactory(ICompressorFactory compressorFactory, IFormatLogger? logger)
    {
        ArgumentNullException.ThrowIfNull(compressorFactory);
        _compressorFactory = compressorFactory;
        _logger = logger;
    }

    /// <summary>Trusts files on the device that have the right length.</summary>
    public bool SkipVerifyIfSizeMatches { get; set; }

    /// <summary>Sets where the entry's file can be loaded from once the pipeline has done its work.</summary>
    public virtual Pipeline CreatePipeline(BatchEntry batchEntry)
    {
        var file = batchEntry.File;
        var packaged = batchEntry.StreamingAssetsFileRef;
        batchEntry.LoadableFileRef = batchEntry.UncompressedFileRef;
        // A compressed reference rules out the packaged file, even if that exists.
        if (batchEntry.CompressedFileRef == null && file.LoadableFromStreamingAssets && packaged?.Exists == true)
        {
            _logger?.TraceParams("Created DoNotCopyPipeline for: {0}", packaged);
            batchEntry.LoadableFileRef = packaged;
            return new DoNotCopyPipeline(packaged.Length);
        }

        if (batchEntry.UncompressedFileRef is not { } uncompressed || file.Hash == null)
            throw new InvalidDataException($"The manifest has no hash for {file.Path}.");
        var localFile = Open(uncompressed);
        try
        {
            Pipeline pipeline = batchEntry.CompressedFileRef is { } compressed
                ? new VerifyDecompressCopyPipeline(
                    localFile,
                    file.Hash,
                    file.Size,
                    Open(compressed),
                    file.CompressedSize,
                    SkipVerifyIfSizeMatches,
                    _compressorFactory,
                    _logger
                )
                : new VerifyCopyPipeline(localFile, file.Hash, file.Size, SkipVerifyIfSizeMatches, _logger);
            _logger?.TraceParams("Created {0} for: {1}", pipeline.GetType().Name, uncompressed);
            return pipeline;
        }
        catch
        {
            // Until the pipeline exists nobody else closes this stream, for example when opening
            // the compressed file throws.
            localFile.Dispose();
            throw;
        }
    }

    /// <summary>
    /// OpenOrCreate keeps the bytes of an earlier attempt, which are read back to be hashed before
    /// anything is added.
    /// </summary>
    private static Stream Open(FileRef fileRef) =>
        fileRef.Open(FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.Read);
}
