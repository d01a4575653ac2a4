namespace Lexaloo.App;

/// <summary>Something can't go on without a connection.</summary>
public sealed class OfflineException(string message = "There is no connection.", Exception? innerException = null)
    : Exception(message, innerException);
