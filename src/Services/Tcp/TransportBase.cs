using System.Text;
using Brisko.Core.Util;

namespace Brisko.Core.Net;

/// <summary>
/// One connection that carries bytes. Its owner reads one piece at a time, and writes one at a time. Nothing throws, and
/// tasks complete on any thread.
/// </summary>
public abstract class TransportBase : IDisposable
{
    public abstract bool Connected { get; }

    public abstract bool IsDisposed { get; }

    /// <summary>Works once: whoever connects again takes another transport.</summary>
    public abstract Task<Result> Connect(string host, int port);

    /// <summary>Waits for the next bytes and puts them at the beginning of the buffer.</summary>
    public abstract Task<TransportReadResult> Read(Memory<byte> buffer);

    public abstract Task<Result> Write(ReadOnlyMemory<byte> bytes);

    public Task<Result> Write(string message) => Write(Encoding.UTF8.GetBytes(message));

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected abstract void Dispose(bool disposing);
}
