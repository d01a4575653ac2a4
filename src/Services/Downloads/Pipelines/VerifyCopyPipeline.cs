/*
 * Writes each received block unchanged to the file and to the verifier, so a position in the
 * source is also one in the file.
 */
namespace Brisko.DLC;

/// <summary>For a file that is transferred as it is.</summary>
public sealed class VerifyCopyPipeline(
    Stream localFile,
    string hash,
    long size,
    bool skipVerifyIfSizeMatches,
    IFormatLogger? logger
) : VerifyPipeline(localFile, hash, size, skipVerifyIfSizeMatches, logger)
{
    protected override long SourceLength => Verifier.ExpectedSize;

    protected override void WriteSource(byte[] buffer, int offset, int count)
    {
        LocalFile.Write(buffer, offset, count);
        Verifier.Write(buffer, offset, count);
    }

    protected override bool PrepareToResume(out long resumePosition, StreamCopyArgs streamCopyArgs)
    {
        // The check before this has read the file to its end, so 40 bytes of 100 resume at 40 and
        // new blocks are appended.
        resumePosition = LocalFile.Position;
        return false;
    }
}
