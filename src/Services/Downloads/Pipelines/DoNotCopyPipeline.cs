namespace Brisko.DLC;

/// <summary>For a file that is used where it came with the app.</summary>
public sealed class DoNotCopyPipeline(long fileLength) : Pipeline
{
    public override bool HasValidHash => true;

    public override bool CanCheckLocalFiles => false;

    public override TransferProgress GetProgress() => new(fileLength, fileLength);

    public override bool CheckLocalFiles(StreamCopyArgs streamCopyArgs, bool forceVerify) => true;

    public override bool CheckLocalFilesAndPrepareToResume(out long resumePosition, StreamCopyArgs streamCopyArgs)
    {
        resumePosition = fileLength;
        return true;
    }

    public override void Reset() { }

    public override void Write(byte[] buffer, int offset, int count) { }

    public override void Flush() { }
}
