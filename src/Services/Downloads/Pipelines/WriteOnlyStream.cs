/*
 * Gives streams that only take data the other members that Stream demands: reading, seeking and
 * asking for length or position throw. Subclasses supply Write and Flush, and can override
 * Position if they count, as Sha1VerifierStream does.
 */
namespace Brisko.DLC;

public abstract class WriteOnlyStream : Stream
{
    public override bool CanRead => false;

    public override bool CanSeek => false;

    public override bool CanWrite => true;

    public override long Length => throw new NotSupportedException();

    public override long Position
    {
        get => throw new NotSupportedException();
        set => throw new NotSupportedException();
    }

    public override int Read(byte[] buffer, int offset, int count) => throw new NotSupportedException();

    public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();

    public override void SetLength(long value) => throw new NotSupportedException();
}
