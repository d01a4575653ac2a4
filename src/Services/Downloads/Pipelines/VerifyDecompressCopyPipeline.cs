namespace Brisko.DLC;

/// <summary>
/// For a file that is transferred compressed. What was received is kept beside the file until that is complete: it can't
/// be resumed from its own bytes.
/// </summary>
public sealed class VerifyDecompressCopyPipeline : VerifyPipeline
{
    private readonly Stream compressedFile;
    private readonly long compressedSize;
    private readonly ICompressorFactory compressorFactory;
    private readonly ForkStream uncompressedFork;
    private Stream decompressor;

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
        this.compressedFile = compressedFile;
        this.compressedSize = compressedSize;
        this.compressorFactory = compressorFactory;
        uncompressedFork = new ForkStream(Verifier, LocalFile);
        decompressor = CreateDecompressor();
    }

    protected override long SourceLength => compressedSize;

    public override void Reset()
    {
        base.Reset();
        compressedFile.SetLength(0);
        RestartDecompressor();
    }

    public override void Flush()
    {
        base.Flush();
        compressedFile.Flush();
    }

    protected override void WriteSource(byte[] buffer, int offset, int count)
    {
        compressedFile.Write(buffer, offset, count);
        decompressor.Write(buffer, offset, count);
        if (compressedSize > 0 && compressedFile.Position > compressedSize)
            throw new InvalidDataException($"The source is longer than {compressedSize} bytes.");
    }

    /// <summary>Makes the file anew from what was received of its compressed form.</summary>
    protected override bool PrepareToResume(out long resumePosition, StreamCopyArgs streamCopyArgs)
    {
        base.Reset();
        RestartDecompressor();
        compressedFile.Position = 0;
        try
        {
            StreamUtil.Copy(compressedFile, decompressor, streamCopyArgs);
            resumePosition = compressedFile.Position;
            if (HasValidHash || resumePosition < Math.Max(compressedSize, 1))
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
            if (disposing)
                decompressor.Dispose();
        }
        finally
        {
            if (disposing)
                compressedFile.Dispose();
            base.Dispose(disposing);
        }
    }

    private Stream CreateDecompressor() =>
        compressorFactory.CreateCompressionStream(uncompressedFork, CompressionMode.Decompress, leaveOpen: true);

    private void RestartDecompressor()
    {
        decompressor.Dispose();
        decompressor = CreateDecompressor();
    }
}
