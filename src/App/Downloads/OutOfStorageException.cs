namespace Lexaloo.App;

/// <summary>The device has no room left.</summary>
public sealed class OutOfStorageException(long bytesRequired = 0, Exception? innerException = null)
    : Exception("The disk is full.", innerException)
{
    /// <summary>How much is needed; 0 if nobody knows.</summary>
    public long BytesRequired => bytesRequired;
}
