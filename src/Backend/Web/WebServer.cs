using System.Net;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Options;

namespace Lexaloo.Backend;

/// <summary>The bare server on two ports of this machine: one for requests, one for lines.</summary>
internal sealed class WebServer : IHttpApplication<HttpContext>, IDisposable
{
    private readonly KestrelServer _server;
    private readonly RequestDelegate _answer;
    private ListenOptions? _requests;
    private ListenOptions? _lines;

    public WebServer(int port, int linePort, RequestDelegate answer, ConnectionDelegate speak)
    {
        _answer = answer;
        var options = new KestrelServerOptions { AddServerHeader = false };
        options.Limits.MaxRequestBodySize = Doorkeeper.LongestBody;
        // On this machine all of a body comes at once. Who holds it back gives others the room.
        options.Limits.MaxRequestBufferSize = Doorkeeper.LongestSmallBody;
        options.Limits.MinRequestBodyDataRate = new MinDataRate(
            Doorkeeper.LongestBody / 10.0,
            TimeSpan.FromSeconds(10)
        );
        options.Listen(IPAddress.Loopback, port, requests => _requests = requests);
        options.Listen(IPAddress.Loopback, linePort, lines =>
        {
            _lines = lines;
            lines.Use(_ => speak);
        });
        _server = new KestrelServer(
            Options.Create(options),
            new SocketTransportFactory(Options.Create(new SocketTransportOptions()), NullLoggerFactory.Instance),
            NullLoggerFactory.Instance
        );
        _server.StartAsync(this, CancellationToken.None).GetAwaiter().GetResult();
    }

    public int Port => _requests!.IPEndPoint!.Port;

    public int LinePort => _lines!.IPEndPoint!.Port;

    public HttpContext CreateContext(IFeatureCollection contextFeatures) => new DefaultHttpContext(contextFeatures);

    public Task ProcessRequestAsync(HttpContext context) => _answer(context);

    public void DisposeContext(HttpContext context, Exception? exception) { }

    /// <summary>Cuts what is still connected.</summary>
    public void Dispose()
    {
        _server.StopAsync(new CancellationToken(canceled: true)).GetAwaiter().GetResult();
        _server.Dispose();
    }
}
