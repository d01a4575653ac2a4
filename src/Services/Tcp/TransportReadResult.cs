using Brisko.Core.Util;

namespace Brisko.Core.Net;

public sealed class TransportReadResult : Result
{
    public TransportReadResult(int bytesRead) => BytesRead = bytesRead;

    public TransportReadResult(ErrorInfo error)
        : base(error) { }

    /// <summary>0 when the peer has closed the connection, and after a failure.</summary>
    public int BytesRead { get; }
}
