namespace Lexaloo.App;

/// <summary>The device has no room left.</summary>
public sealed class OutOfStorageException(string message = "The disk is full.", Exception? innerException = null)
    : Exception(message, innerException);
