namespace Brisko.DLC;

/// <summary>
/// Takes the bytes of one file and puts them in place. It is asked about the files on the device first, then written to if
/// something is missing, then disposed; its validity and progress can be read at any time.
/// </summary>
public abstract class Pipeline : WriteOnlyStream
{
    public abstract bool HasValidHash { get; }

    /// <summary>Whether the device has a file of its own that can be read again.</summary>
    public abstract bool CanCheckLocalFiles { get; }

    public abstract TransferProgress GetProgress();

    /// <param name="forceVerify">Whether to read the file even if its length is thought to be enough.</param>
    /// <returns>Whether the file is there and valid.</returns>
    public abstract bool CheckLocalFiles(StreamCopyArgs streamCopyArgs, bool forceVerify);

    /// <param name="resumePosition">From where on the source is to be written.</param>
    /// <returns>Whether nothing is missing.</returns>
    public abstract bool CheckLocalFilesAndPrepareToResume(out long resumePosition, StreamCopyArgs streamCopyArgs);

    /// <summary>Starts from nothing.</summary>
    public abstract void Reset();
}
