using System.Buffers;
using System.Net;
using System.Net.Http.Headers;
using System.Text;

namespace Brisko.Core.Net.Engine;

/// <summary>
/// One transfer over <see cref="HttpClient"/>. It starts at once and runs by itself; its owner looks from time to time at
/// how far it is.
/// </summary>
internal sealed class EngineWebRequestProxy : IDisposable
{
    private const int ChunkSize = 16 * 1024;

    // Connections live as long as the process: what matters to the server is in the headers of each request.
    private static readonly HttpClient Http = new(
        new SocketsHttpHandler { PooledConnectionLifetime = TimeSpan.FromMinutes(5), UseCookies = false }
    )
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    // The start is most of a transfer's work, so no frame does it; one after another, requests still leave in their order.
    private static readonly TaskFactory Starts = new(
        CancellationToken.None,
        TaskCreationOptions.HideScheduler,
        TaskContinuationOptions.None,
        new ConcurrentExclusiveSchedulerPair().ExclusiveScheduler
    );

    private readonly NetSettings _settings;
    private readonly Action _ended;
    private readonly CancellationTokenSource _cancellation = new();
    private volatile TransferOutcome? _outcome;
    private long _bytesMoved;

    /// <param name="ended">Called on any thread.</param>
    public EngineWebRequestProxy(Uri url, WebRequestBase request, NetSettings settings, Action ended)
    {
        _settings = settings;
        _ended = ended;
        _ = Starts.StartNew(() => Run(url, request));
    }

    /// <summary>Null while the transfer goes on.</summary>
    public TransferOutcome? Outcome => _outcome;

    /// <summary>Grows with every piece that was sent or received.</summary>
    public long Progress => Volatile.Read(ref _bytesMoved);

    public void Dispose() => _cancellation.Cancel();

    private async Task Run(Uri url, WebRequestBase request)
    {
        var token = _cancellation.Token;
        var answer = new TransferOutcome();
        try
        {
            CheckIsSecure(url);
            if (!await _settings.MayReach(url).WaitAsync(token).ConfigureAwait(false))
                throw new HttpRequestException(
                    HttpRequestError.ConnectionError,
                    "The server isn't known to be the right one."
                );
            using var message = CreateMessage(url, request);
            using var response = await Http.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, token)
                .ConfigureAwait(false);
            CheckIsSecure(response.RequestMessage!.RequestUri!);
            var isPacked = TakeOffEncoding(response.Content.Headers);
            answer = new TransferOutcome((int)response.StatusCode, AllHeaders(response));
            var body = await ReadBody(response.Content, token).ConfigureAwait(false);
            if (isPacked)
                body = GzipAnswer.Unpack(body, _settings.MaxAnswerLength);
            answer = answer with
            {
                Body = body,
                Text = IsText(response.Content.Headers.ContentType) ? Encoding.UTF8.GetString(body) : null,
            };
            if (answer.ResponseCode >= 400)
                answer = answer with
                {
                    RequestError = EngineWebRequestError.GenericHttpError,
                    Error = $"HTTP/{response.Version} {answer.ResponseCode} {response.ReasonPhrase}",
                };
        }
        catch (Exception e)
        {
            var (code, text) = TransferErrors.Describe(e);
            answer = answer with { RequestError = code, Error = text };
        }
        _outcome = answer;
        _ended();
    }

    /// <summary>Only a server on the same machine may be asked in the clear.</summary>
    private static void CheckIsSecure(Uri url)
    {
        if (url.Scheme == Uri.UriSchemeHttp && !url.IsLoopback)
            throw new NotSupportedException("Insecure connection not allowed");
    }

    private HttpRequestMessage CreateMessage(Uri url, WebRequestBase request)
    {
        var message = new HttpRequestMessage(HttpMethod.Parse(request.Method.ToString().ToUpperInvariant()), url);
        // Without a content the platform's handler would repeat by itself what may have been carried out already.
        message.Content = new Upload(this, request.Bytes ?? []);
        foreach (var (name, value) in request.Headers)
        {
            // What follows a line break would be a header of its own.
            if (value.AsSpan().ContainsAny('\r', '\n'))
                throw new FormatException($"Invalid value of header: {name}");
            if (message.Headers.TryAddWithoutValidation(name, value))
                continue;
            // Some headers belong to a body, if only to an empty one.
            if (!message.Content.Headers.TryAddWithoutValidation(name, value))
                throw new FormatException($"Invalid header: {name}");
        }
        message.Headers.TryAddWithoutValidation("Accept-Encoding", "gzip");
        return message;
    }

    /// <returns>Whether the body is packed, of which callers need not know.</returns>
    private static bool TakeOffEncoding(HttpContentHeaders headers)
    {
        if (!headers.ContentEncoding.SequenceEqual(["gzip"], StringComparer.OrdinalIgnoreCase))
            return false;
        headers.ContentEncoding.Clear();
        headers.ContentLength = null;
        return true;
    }

    private static bool IsText(MediaTypeHeaderValue? type) =>
        type?.MediaType is { } name
        && (name == "application/json" || name.StartsWith("text/", StringComparison.Ordinal));

    private static Dictionary<string, string> AllHeaders(HttpResponseMessage response)
    {
        var headers = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        foreach (var (name, values) in response.Headers.NonValidated.Concat(response.Content.Headers.NonValidated))
            headers[name] = values.ToString();
        return headers;
    }

    private async Task<byte[]> ReadBody(HttpContent content, CancellationToken token)
    {
        var stream = await content.ReadAsStreamAsync(token).ConfigureAwait(false);
        var body = new MemoryStream();
        var buffer = ArrayPool<byte>.Shared.Rent(ChunkSize);
        try
        {
            while (await stream.ReadAsync(buffer, token).ConfigureAwait(false) is var count and > 0)
            {
                if (body.Length + count > _settings.MaxAnswerLength)
                    throw new InvalidDataException($"The answer is longer than {_settings.MaxAnswerLength} bytes.");
                body.Write(buffer, 0, count);
                Interlocked.Add(ref _bytesMoved, count);
            }
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(buffer);
        }
        return body.ToArray();
    }

    private sealed class Upload(EngineWebRequestProxy transfer, byte[] body) : HttpContent
    {
        protected override Task SerializeToStreamAsync(Stream stream, TransportContext? context) =>
            SerializeToStreamAsync(stream, context, CancellationToken.None);

        protected override async Task SerializeToStreamAsync(
            Stream stream,
            TransportContext? context,
            CancellationToken cancellationToken
        )
        {
            for (var start = 0; start < body.Length; start += ChunkSize)
            {
                var chunk = body.AsMemory(start, Math.Min(ChunkSize, body.Length - start));
                await stream.WriteAsync(chunk, cancellationToken).ConfigureAwait(false);
                Interlocked.Add(ref transfer._bytesMoved, chunk.Length);
            }
        }

        protected override bool TryComputeLength(out long length)
        {
            length = body.Length;
            return true;
        }
    }
}
