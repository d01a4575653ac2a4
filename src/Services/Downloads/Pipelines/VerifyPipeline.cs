/*
 * Holds what the hash-checked transfers share: the local file, a verifier that counts and hashes
 * its content, and the check for what is missing. CheckLocalFilesAndPrepareToResume accepts the
 * file, lets the subclass resume a short one, or empties it to start over. Write then hands each
 * block to WriteSource, which must bring the bytes of the file to both LocalFile and Verifier,
 * because validity, progress and the size limit are read from the verifier.
 */
namespace Brisko.DLC;

/// <summary>Fills a file on the device and hashes what goes into it.</summary>
public abstract class VerifyPipeline(
    Stream localFile,
    string hash,
    long size,
    bool skipVerifyIfSizeMatches,
    IFormatLogger? logger
) : Pipeline
{
    private bool _disposed;

    /// <summary>None until the file was looked at.</summary>
    public bool? SkippedVerification { get; private set; }

    /// <summary>
    /// A skipped check leaves the verifier without the file's bytes, so the flag has to stand for
    /// its result.
    /// </summary>
    public override bool HasValidHash => SkippedVerification == true || Verifier.HasValidHash;

    public override bool CanCheckLocalFiles => true;

    protected Stream LocalFile { get; } = localFile;

    protected Sha1VerifierStream Verifier { get; } = new(hash, size);

    /// <summary>How many bytes the source has.</summary>
    protected abstract long SourceLength { get; }

    public override TransferProgress GetProgress() => new(SkippedVerification == true ? size : Verifier.Position, size);

    public override bool CheckLocalFiles(StreamCopyArgs streamCopyArgs, bool forceVerify)
    {
        ObjectDisposedException.ThrowIf(_disposed, this);
        SkippedVerification = !forceVerify && skipVerifyIfSizeMatches && LocalFile.Length == size;
        if (SkippedVerification == true)
        {
            Trace("Skipping hash check since file length is OK and Skip option is true.");
            return true;
        }
        // File and verifier go back to the start together, so that the hash covers the whole file.
        // Reading it also moves the file position to where a resumed copy goes on.
        LocalFile.Position = 0;
        Verifier.Reset();
        StreamUtil.Copy(LocalFile, Verifier, streamCopyArgs);
        return Verifier.HasValidHash;
    }

    public override bool CheckLocalFilesAndPrepareToResume(out long resumePosition, StreamCopyArgs streamCopyArgs)
    {
        if (CheckLocalFiles(streamCopyArgs, forceVerify: false))
        {
            logger?.TraceParams("Already have file locally.");
            resumePosition = SourceLength;
            return true;
        }
        // With a size of 100, 40 bytes can be resumed. Adding more can't mend 100 bytes with a
        // wrong hash, or 120 bytes, so these start over.
        if (Verifier.Position < size)
        {
            Trace(
                Verifier.Position > 0
                    ? "Incomplete file; will attempt to resume."
                    : "No data; will attempt to get the entire file."
            );
            return PrepareToResume(out resumePosition, streamCopyArgs);
        }
        StartFromScratch(Verifier.Position > size ? "Too much data" : "Invalid hash");
        resumePosition = 0;
        return false;
    }

    public override void Reset()
    {
        ObjectDisposedException.ThrowIf(_disposed, this);
        // A file system may write a file that was ever cut to the disk at once, and let whoever deletes it wait for that.
        if (LocalFile.Length > 0)
            LocalFile.SetLength(0);
        Verifier.Reset();
    }

    public override void Write(byte[] buffer, int offset, int count)
    {
        ObjectDisposedException.ThrowIf(_disposed, this);
        // The limit is checked afterwards because a compressed block only shows how many bytes it
        // makes once it is inflated. The block that goes over may thus already be in the file.
        WriteSource(buffer, offset, count);
        // Otherwise a source without end would fill the disk.
        if (Verifier.Position > size)
            throw new InvalidDataException($"The source holds more than the {size} bytes that were expected.");
    }

    public override void Flush()
    {
        ObjectDisposedException.ThrowIf(_disposed, this);
        LocalFile.Flush();
    }

    protected abstract void WriteSource(byte[] buffer, int offset, int count);

    /// <summary>Called when the file has too few bytes, with all of them hashed.</summary>
    protected abstract bool PrepareToResume(out long resumePosition, StreamCopyArgs streamCopyArgs);

    protected void StartFromScratch(string reason)
    {
        logger?.WarningParams("{0}: {1}; will attempt to get the entire file from scratch.", GetType().Name, reason);
        // This call is virtual: a subclass that keeps more, such as the compressed data, drops
        // that as well.
        Reset();
    }

    protected override void Dispose(bool disposing)
    {
        _disposed = true;
        if (disposing)
        {
            Verifier.Dispose();
            LocalFile.Dispose();
        }
        base.Dispose(disposing);
    }

    private void Trace(string message) => logger?.TraceParams("{0}: {1}", GetType().Name, message);
}
