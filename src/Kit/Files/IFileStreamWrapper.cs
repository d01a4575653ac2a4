namespace Brisko.Core.Util;

/// <summary>An open file; disposing it closes the file.</summary>
public interface IFileStreamWrapper : IDisposable
{
    Stream Stream { get; }

    /// <param name="toDisk">Whether to wait until the device has written it too.</param>
    void Flush(bool toDisk);
}
