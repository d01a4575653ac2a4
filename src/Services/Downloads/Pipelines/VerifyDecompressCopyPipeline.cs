/*
 * Stores received blocks in a compressed file and also inflates them through a fork that feeds the
 * verifier and the final file. Resuming empties the final file and replays the stored blocks
 * through a new decompressor, which brings inflater, verifier and file to the same point. Writing
 * needs the decompressor that Reset or PrepareToResume creates, so the local check has to come
 * first.
 */
namespace Brisko.DLC;

/// <summary>
/// For a file that is transferred compressed. What was received is kept beside the file until that is complete: it can't
/// be resumed from its own bytes.
/// </summary>
public sealed class VerifyDecompressCopyPipeline : VerifyPipeline
{
    private readonly Stream _compressedFile;
    private readonly long _compressedSize;
    private readonly ICompressorFactory _compressorFactory;
    private readonly ForkStream _uncompressedFork;

    /// <summary>None until something is missing: a batch keeps the pipelines of all its files, which mostly are there.</summary>
    private Stream? _decompressor;

    public VerifyDecompressCopyPipeline(
        Stream uncompressedFile,
        string uncompressedHash,
        long uncompressedSize,
        Stream compressedFile,
        long compressedSize,
        bool skipVerifyIfSizeMatches,
        ICompressorFactory compressorFactory,
        IFormatLogger? logger
    )
        : base(uncompressedFile, uncompressedHash, uncompressedSize, skipVerifyIfSizeMatches, logger)
    {
        ArgumentNullException.ThrowIfNull(compressorFactory);
        _compressedFile = compressedFile;
        _compressedSize = compressedSize;
        _compressorFactory = compressorFactory;
        _uncompressedFork = new ForkStream(Verifier, LocalFile);
    }

    /// <summary>
    /// Resume positions count compressed bytes, not those of the finished file.
    /// </summary>
    protected override long SourceLength => _compressedSize;

    public override void Reset()
    {
        base.Reset();
        _compressedFile.SetLength(0);
        RestartDecompressor();
    }

    public override void Flush()
    {
        base.Flush();
        _compressedFile.Flush();
    }

    protected override void WriteSource(byte[] buffer, int offset, int count)
    {
        _compressedFile.Write(buffer, offset, count);
        _decompressor!.Write(buffer, offset, count);
        // A size of 0 sets no limit here; the inflated bytes are still limited by Write in the
        // base class.
        if (_compressedSize > 0 && _compressedFile.Position > _compressedSize)
            throw new InvalidDataException($"The source is longer than {_compressedSize} bytes.");
    }

    /// <summary>Makes the file anew from what was received of its compressed form.</summary>
    protected override bool PrepareToResume(out long resumePosition, StreamCopyArgs streamCopyArgs)
    {
        // The override in this class would also cut the compressed file, which is replayed next.
        base.Reset();
        RestartDecompressor();
        _compressedFile.Position = 0;
        try
        {
            StreamUtil.Copy(_compressedFile, _decompressor!, streamCopyArgs);
            resumePosition = _compressedFile.Position;
            // With a compressed size of 50, 20 stored bytes resume at 20, while 50 without a valid
            // hash start over. Max treats a size of 0 like 1: with nothing stored the transfer
            // begins at 0, and stored bytes that give no valid file are dropped.
            if (HasValidHash || resumePosition < Math.Max(_compressedSize, 1))
                return HasValidHash;
            StartFromScratch("Invalid compressed data");
        }
        catch (InvalidDataException)
        {
            StartFromScratch("Damaged compressed data");
        }
        resumePosition = 0;
        return false;
    }

    protected override void Dispose(bool disposing)
    {
        try
        {
            // The decompressor goes first, while its outputs are still open; the files are closed
            // even if it throws.
            if (disposing)
                _decompressor?.Dispose();
        }
        finally
        {
            if (disposing)
                _compressedFile.Dispose();
            base.Dispose(disposing);
        }
    }

    private void RestartDecompressor()
    {
        // An inflater depends on the data it has already seen, so starting again at the first byte
        // needs a new one.
        _decompressor?.Dispose();
        _decompressor = _compressorFactory.CreateCompressionStream(
            _uncompressedFork,
            CompressionMode.Decompress,
            leaveOpen: true
        );
    }
}
