using System.Net;
using System.Net.Http.Headers;

namespace Brisko.DLC;

/// <summary>Reads one response; going to another position asks the server for the rest from there.</summary>
public sealed class HttpFileStream : Stream
{
    private readonly IFormatLogger? _logger;
    private HttpResponseMessage? _response;
    private Stream? _responseStream;
    private long _length;
    private long _position;

    /// <summary>Asks for the length, and so fails for a file that isn't there.</summary>
    public HttpFileStream(
        string uri,
        int timeoutForRequestsInMilliseconds,
        int timeoutForReadWriteInMilliseconds,
        IFormatLogger? logger
    )
    {
        Uri = uri;
        TimeoutForRequestsInMilliseconds = timeoutForRequestsInMilliseconds;
        TimeoutForReadWriteInMilliseconds = timeoutForReadWriteInMilliseconds;
        _logger = logger;
        using var head = Send(new HttpRequestMessage(HttpMethod.Head, uri), $"HttpFileStream(HEAD {uri})");
        _length = head.Content.Headers.ContentLength ?? -1;
    }

    public string Uri { get; }

    public int TimeoutForRequestsInMilliseconds { get; }

    public int TimeoutForReadWriteInMilliseconds { get; }

    /// <summary>Of the latest response that had a body.</summary>
    public HttpStatusCode? StatusCode { get; private set; }

    public override bool CanRead => true;

    public override bool CanSeek => true;

    public override bool CanWrite => false;

    /// <summary>Of the open response: after a jump it is what was left from there.</summary>
    public override long Length => _length;

    /// <exception cref="SeekFailedException">
    /// The server sends the whole file instead, which can then be read from its first byte.
    /// </exception>
    public override long Position
    {
        get => _position;
        set
        {
            if (value == _position)
                return;
            CleanupResponse();
            MakeWebRequest(value);
        }
    }

    public override int Read(byte[] buffer, int offset, int count)
    {
        if (_responseStream == null)
            MakeWebRequest(_position);
        var received = ReadInTime(buffer.AsMemory(offset, count));
        _position += received;
        return received;
    }

    public override long Seek(long offset, SeekOrigin origin) =>
        Position = origin switch
        {
            SeekOrigin.Begin => offset,
            SeekOrigin.Current => Position + offset,
            SeekOrigin.End => Length - offset,
            _ => Position,
        };

    public override void Flush() => throw new NotSupportedException();

    public override void SetLength(long value) => throw new NotSupportedException();

    public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();

    protected override void Dispose(bool disposing)
    {
        CleanupResponse();
        base.Dispose(disposing);
    }

    private void CleanupResponse()
    {
        _responseStream?.Dispose();
        _response?.Dispose();
        (_response, _responseStream) = (null, null);
    }

    private void MakeWebRequest(long resumeAtOffset)
    {
        var request = new HttpRequestMessage(HttpMethod.Get, Uri);
        if (resumeAtOffset is >= 1 and < int.MaxValue)
            request.Headers.Range = new RangeHeaderValue(resumeAtOffset, null);
        _response = Send(request, $"MakeWebRequest(GET {Uri} at offset {resumeAtOffset})");
        _responseStream = _response.Content.ReadAsStream();
        _length = _response.Content.Headers.ContentLength ?? -1;
        StatusCode = _response.StatusCode;

        if (StatusCode == HttpStatusCode.PartialContent)
            _position = resumeAtOffset;
        else if (resumeAtOffset > 0)
            throw new SeekFailedException(
                $"Attempted to resume at offset {resumeAtOffset}, but got an unexpected response code: "
                    + $"{StatusCode} ({(int)StatusCode})"
            );
    }

    /// <summary>Only the asynchronous read of a response can be given up, so the thread waits for one.</summary>
    private int ReadInTime(Memory<byte> buffer)
    {
        using var timeout = new CancellationTokenSource(TimeoutForReadWriteInMilliseconds);
        try
        {
            return _responseStream!.ReadAsync(buffer, timeout.Token).AsTask().GetAwaiter().GetResult();
        }
        catch (OperationCanceledException e)
        {
            throw new HttpRequestException($"No data within {TimeoutForReadWriteInMilliseconds} ms.", e);
        }
    }

    private HttpResponseMessage Send(HttpRequestMessage request, string operationName) =>
        HttpResponseHelper.GetResponseLoggingWrapper(request, TimeoutForRequestsInMilliseconds, _logger, operationName);
}
