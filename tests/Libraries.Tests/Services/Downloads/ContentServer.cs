/*
 * Answers each request from a folder, with a hook that lets a test spoil chosen downloads. Answer
 * reads the file, and for a GET it counts the attempt, asks FindFault and either runs the returned
 * fault or sends the content. The public methods with the shape of Fault are ready-made faults to
 * return from that hook. Attempts and bytes are kept in thread-safe form because requests may
 * overlap.
 */
using System.Collections.Concurrent;
using Microsoft.AspNetCore.Http;

namespace Lexaloo.Tests.Services.Downloads;

/// <summary>Serves the files of a folder over HTTP, now and then as badly as a test asks for.</summary>
public sealed class ContentServer : IAsyncDisposable
{
    /// <summary>
    /// Keyed by path without the leading slash. Only GETs for files that exist are counted.
    /// </summary>
    private readonly ConcurrentDictionary<string, int> _attempts = [];
    private readonly string _folder;
    /// <summary>
    /// Set by Start, the only way to get an instance; it comes second because the loopback server
    /// needs this object's Answer.
    /// </summary>
    private LoopbackServer? _server;
    private long _bytesSent;

    private ContentServer(string folder) => _folder = folder;

    /// <summary>Answers in the server's place.</summary>
    public delegate Task Fault(HttpContext http, byte[] content);

    /// <summary>What goes wrong when the content of a file is asked for; the first time the number is 1.</summary>
    public Func<string, int, Fault?> FindFault { get; set; } = (_, _) => null;

    public bool HonoursRanges { get; set; } = true;

    public string Address => _server!.Address;

    public LoopbackServer.Request[] Requests => _server!.Requests;

    /// <summary>Of the content of files, counted before they can arrive.</summary>
    public long BytesSent => Interlocked.Read(ref _bytesSent);

    public static async Task<ContentServer> Start(string folder)
    {
        var content = new ContentServer(folder);
        content._server = await LoopbackServer.Start(content.Answer);
        return content;
    }

    /// <summary>Closes the connection after half of the file.</summary>
    public async Task Cut(HttpContext http, byte[] content)
    {
        var half = content.Length / 2;
        http.Response.ContentLength = content.Length;
        // The full length is added when the headers go out, so the missing half is taken off
        // beforehand. For 101 bytes: half is 50, -51 now and +101 later make 50.
        Interlocked.Add(ref _bytesSent, half - content.Length);
        await http.Response.Body.WriteAsync(content.AsMemory(0, half));
        // Pushes the half out before the method returns short of the promised length, which breaks
        // the connection.
        await http.Response.Body.FlushAsync();
    }

    public async Task FallSilent(HttpContext http, byte[] content)
    {
        await Cut(http, content);
        // Returning would end the response, so the request is held here after the first half.
        await LoopbackServer.Silence(http);
    }

    /// <summary>
    /// Flipping all bits keeps the length but changes each byte, so only a look at the content
    /// reveals it. Ranges are ignored here.
    /// </summary>
    public Task SendWrongBytes(HttpContext http, byte[] content) =>
        Results.Bytes([.. content.Select(value => (byte)~value)]).ExecuteAsync(http);

    public async Task NeverEnd(HttpContext http, byte[] content)
    {
        // No length is declared, so these bytes add nothing to BytesSent. The loop ends when the
        // client goes away.
        while (!http.RequestAborted.IsCancellationRequested)
            await http.Response.Body.WriteAsync(new byte[1 << 16]);
    }

    public Task Vanish(HttpContext http, byte[] content) => Results.NotFound().ExecuteAsync(http);

    public ValueTask DisposeAsync() => _server!.DisposeAsync();

    private async Task Answer(HttpContext http)
    {
        var path = http.Request.Path.Value!.TrimStart('/');
        var file = Path.Combine(_folder, path);
        if (!File.Exists(file))
        {
            await Results.NotFound().ExecuteAsync(http);
            return;
        }
        var content = await File.ReadAllBytesAsync(file);
        Fault? fault = null;
        if (HttpMethods.IsGet(http.Request.Method))
        {
            fault = FindFault(path, _attempts.AddOrUpdate(path, 1, (_, count) => count + 1));
            // Runs just before the headers are sent, when the length is known. For a range that is
            // the length of the part, so a resumed download counts only what it fetches.
            http.Response.OnStarting(() =>
            {
                Interlocked.Add(ref _bytesSent, http.Response.ContentLength ?? 0);
                return Task.CompletedTask;
            });
        }
        await (
            fault?.Invoke(http, content)
            ?? Results.Bytes(content, enableRangeProcessing: HonoursRanges).ExecuteAsync(http)
        );
    }
}
