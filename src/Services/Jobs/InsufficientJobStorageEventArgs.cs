namespace Brisko.Plenk.Services.Common;

public sealed class InsufficientJobStorageEventArgs<T>(T? jobCall) : EventArgs
{
    /// <summary>The job that found no room; null when a batch was being closed.</summary>
    public T? JobCall { get; } = jobCall;
}
