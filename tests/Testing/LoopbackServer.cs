using System.Collections.Concurrent;
using System.IO.Compression;
using System.Net;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace Lexaloo.Tests.Services;

/// <summary>A web server on a free port of this machine that answers as the test says and keeps what it was asked.</summary>
public sealed class LoopbackServer : IAsyncDisposable
{
    private readonly ConcurrentQueue<Request> _requests = [];
    private readonly WebApplication _app;

    private LoopbackServer(RequestDelegate answer, X509Certificate2? certificate, int port)
    {
        // Nothing but the server: no files are read or watched for settings.
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder
            .WebHost.UseKestrelCore()
            .UseKestrelHttpsConfiguration()
            .ConfigureKestrel(kestrel =>
            {
                // It hangs up on nobody whom a busy machine keeps waiting.
                kestrel.Limits.MinRequestBodyDataRate = null;
                kestrel.Limits.MinResponseDataRate = null;
                // Without an end the server's own sum overflows, and whoever is asking just then is sent away.
                kestrel.Limits.RequestHeadersTimeout = TimeSpan.FromHours(1);
                kestrel.Listen(IPAddress.Loopback, port, listen =>
                {
                    if (certificate != null)
                        listen.UseHttps(certificate, https => https.HandshakeTimeout = TimeSpan.FromHours(1));
                });
            });
        _app = builder.Build();
        _app.Run(async http =>
        {
            using var body = new MemoryStream();
            await http.Request.Body.CopyToAsync(body);
            http.Request.Body = body;
            _requests.Enqueue(
                new Request(
                    http.Request.Method,
                    http.Features.Get<IHttpRequestFeature>()!.RawTarget,
                    http.Request.Headers.ToDictionary(
                        header => header.Key,
                        header => header.Value.ToString(),
                        StringComparer.OrdinalIgnoreCase
                    ),
                    body.ToArray()
                )
            );
            await answer(http);
        });
    }

    /// <summary>With a slash at its end.</summary>
    public string Address => _app.Urls.Single() + "/";

    public Request[] Requests => [.. _requests];

    /// <param name="port">0 for a free one.</param>
    public static async Task<LoopbackServer> Start(
        RequestDelegate answer,
        X509Certificate2? certificate = null,
        int port = 0
    )
    {
        var server = new LoopbackServer(answer, certificate, port);
        await server._app.StartAsync();
        return server;
    }

    public static X509Certificate2 SelfSignedCertificate()
    {
        using var key = RSA.Create(2048);
        var request = new CertificateRequest("CN=localhost", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1);
        var validFrom = new DateTimeOffset(2020, 1, 1, 0, 0, 0, TimeSpan.Zero);
        using var certificate = request.CreateSelfSigned(validFrom, validFrom.AddYears(100));
        // Windows serves nothing with a key that is only in memory.
        return X509CertificateLoader.LoadPkcs12(certificate.Export(X509ContentType.Pfx), null);
    }

    /// <summary>Says nothing more until whoever asked has gone.</summary>
    public static Task Silence(HttpContext http)
    {
        var gone = new TaskCompletionSource();
        http.RequestAborted.Register(gone.SetResult);
        return gone.Task;
    }

    public async ValueTask DisposeAsync()
    {
        using var atOnce = new CancellationTokenSource();
        atOnce.Cancel();
        await _app.StopAsync(atOnce.Token);
        await _app.DisposeAsync();
    }

    /// <param name="Target">Path and query as they came.</param>
    public sealed record Request(string Method, string Target, Dictionary<string, string> Headers, byte[] Body)
    {
        public string Text => Encoding.UTF8.GetString(IsPacked ? Unpack(Body) : Body);

        private bool IsPacked => Headers.GetValueOrDefault("Content-Encoding") == "gzip";

        private static byte[] Unpack(byte[] body)
        {
            using var text = new MemoryStream();
            using var packed = new GZipStream(new MemoryStream(body), CompressionMode.Decompress);
            packed.CopyTo(text);
            return text.ToArray();
        }
    }
}
