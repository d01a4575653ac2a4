namespace Brisko.DLC;

public sealed class OutOfDiskSpaceException(
    long bytesRequired,
    long bytesFree,
    string message,
    Exception innerException
) : Exception(message, innerException)
{
    public long BytesRequired { get; } = bytesRequired;

    public long BytesFree { get; } = bytesFree;
}
