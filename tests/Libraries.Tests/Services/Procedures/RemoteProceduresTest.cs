/*
 * Checks how the gRPC client factory turns channel configurations into clients, and what a call
 * carries. Calls go over gRPC-Web to a loopback server whose Echo handler answers with the message
 * it was sent, so the path and headers can be read from the recorded request. Other tests need no
 * server: they look at refused configurations, at disposal and at the choice of a deadline.
 * EchoClient is a small client written by hand, and Credentials builds a kit just to get the call
 * credentials from it.
 */
using System.Buffers.Binary;
using System.Security.Cryptography.X509Certificates;
using Brisko.Core;
using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Grpc;
using Brisko.Plenk.Services.Common;
using Google.Protobuf;
using Grpc.Core;
using Microsoft.AspNetCore.Http;

namespace Lexaloo.Tests.Services.Procedures;

public sealed class RemoteProceduresTest : IDisposable
{
    private readonly X509Certificate2 _certificate = LoopbackServer.SelfSignedCertificate();
    /// <summary>
    /// Never sends anything here. It only holds the app id and the session that the call
    /// credentials read.
    /// </summary>
    private readonly ServiceClient _serviceClient = new(
        new WebClientNoOp(),
        new ServicesSettings.Builder { BriskoAppId = "7" }.Build(),
        new DeviceInfoDefault()
    );

    public void Dispose() => _certificate.Dispose();

    [Fact]
    public async Task A_call_goes_under_its_path_in_the_player_s_name()
    {
        await using var server = await LoopbackServer.Start(Echo, _certificate);
        _serviceClient.SetSession(BackEnd.Session());
        var configuration = new GrpcChannelConfiguration
        {
            Address = server.Address.TrimEnd('/'),
            Path = "api",
            GrpcWebMode = "GrpcWeb",
            DefaultDeadlineMs = 30_000,
            Clients = { nameof(EchoClient) },
        };
        // The default deadline of 30,000 ms lies above the 500 given here, so it is applied and
        // grpc-timeout is sent.
        configuration.Interceptors.Add(new GrpcCallOptionsInterceptor(configuration, 500));
        using var factory = new GrpcClientFactory(
            [configuration],
            callCredentials: Credentials(),
            loggerFactory: new QLoggerLoggerFactory(),
            httpHandlerFactory: (_, _) => TrustingHandler()
        );

        var answer = await factory.GetClient<EchoClient>().Say("word");

        Assert.Equal("word", answer);
        // Clients are kept by the factory, so asking again gives the same object.
        Assert.Same(factory.GetClient<EchoClient>(), factory.GetClient<EchoClient>());
        var seen = Assert.Single(server.Requests);
        Assert.Equal("/api/test.Echo/Say", seen.Target);
        Assert.Equal(
            ("7", "abc", "47"),
            (seen.Headers["app-id"], seen.Headers["authorization"], seen.Headers["network-id"])
        );
        Assert.True(seen.Headers.ContainsKey("grpc-timeout"));
    }

    [Fact]
    public async Task Nobody_is_named_over_an_open_line()
    {
        // Without a certificate the server speaks plain HTTP. Session and credentials are the same
        // as in the test above, so only the channel can be the reason that the header is missing.
        // gRPC doesn't send call credentials over an unsecured channel by default.
        await using var server = await LoopbackServer.Start(Echo);
        _serviceClient.SetSession(BackEnd.Session());
        using var factory = new GrpcClientFactory(
            [new GrpcChannelConfiguration { Address = server.Address, GrpcWebMode = "GrpcWeb" }],
            callCredentials: Credentials()
        );

        await factory.GetClient<EchoClient>().Say("word");

        Assert.False(Assert.Single(server.Requests).Headers.ContainsKey("authorization"));
    }

    [Fact]
    public void A_channel_that_cannot_be_used_is_left_out()
    {
        using var log = new RecordedLog();
        // The first isn't an absolute address. The second is plain HTTP to another host, while
        // plain HTTP to the loopback server is accepted in the test above.
        GrpcChannelConfiguration[] unusable =
        [
            new() { Address = "nowhere" },
            new() { Address = "http://dictionary.brisko.example" },
        ];

        // The messages count positions in the whole array: 0 and 1 are unusable, 2 is taken, and 3
        // has no name either and so falls on the same default key.
        using var factory = new GrpcClientFactory(
            [.. unusable, new() { Address = "https://a.example" }, new() { Address = "https://b.example" }],
            loggerFactory: new QLoggerLoggerFactory()
        );

        Assert.Equal(
            [
                "Ignoring GrpcChannelConfiguration at index=0: Uri 'nowhere' is not a valid Uri.",
                "Ignoring GrpcChannelConfiguration at index=1: Uri 'http://dictionary.brisko.example' is not secure.",
                "Ignoring GrpcChannelConfiguration at index=3 for key='DefaultChannelName': A configuration with the same key has already been added.",
            ],
            log.Texts
        );
        // With no usable channel left the constructor throws, instead of giving a factory that
        // fails at each call.
        var nothing = Assert.Throws<ArgumentException>(() => new GrpcClientFactory(unusable));
        Assert.StartsWith("No valid configurations were found.", nothing.Message);
    }

    [Fact]
    public void A_factory_can_be_disposed_after_a_channel_could_not_be_made()
    {
        // The constructor succeeds, since a channel is only made when a client is first asked for.
        // There the missing handler makes it throw, and Dispose must cope with a channel that
        // never came to be.
        var factory = new GrpcClientFactory(
            [new GrpcChannelConfiguration { Address = "https://a.example" }],
            httpHandlerFactory: (_, _) => null
        );
        Assert.Throws<ArgumentException>(factory.GetClient<EchoClient>);

        var failure = Record.Exception(factory.Dispose);

        Assert.Null(failure);
    }

    /// <summary>
    /// A deadline of the call's own wins: 1000 ms stay 1000 although the channel says 5000. A
    /// channel deadline of 500 isn't above the least value of 500 passed below, so the call gets
    /// none.
    /// </summary>
    [Theory]
    [InlineData(5000, false, 5000)]
    [InlineData(5000, true, 1000)]
    [InlineData(500, false, null)]
    public void A_call_without_a_deadline_gets_the_channel_s(int channelDeadline, bool hasOwn, int? expected)
    {
        // The clock stands still, so the difference is exact to the millisecond.
        var time = new ManualTime();
        TimeUtil.Clock = time;
        var now = TimeUtil.CurrentDateTime();
        var own = new CallOptions(deadline: hasOwn ? now.AddSeconds(1) : null);
        var configuration = new GrpcChannelConfiguration { DefaultDeadlineMs = channelDeadline };

        var options = GrpcCallOptionsUtils.WithDeadline(own, configuration, 500);

        Assert.Equal(expected, (options.Deadline - now)?.TotalMilliseconds);
    }

    private CallCredentials Credentials()
    {
        CallCredentials? credentials = null;
        var builder = new Plenk.Builder(new PlenkSettings("7", "77", "1"));
        builder.Set<ServiceClientBase>(_serviceClient);
        // The credentials can only be built from a kit, so the factory runs inside Build and hands
        // them out through the captured variable. The return relies on Build having run it by
        // then.
        builder.SetFactory(kit => credentials = PlenkCallCredentialsBuilder.Build(kit));
        builder.Build(validateDependencyUnions: false);
        return credentials!;
    }

    private HttpClientHandler TrustingHandler() =>
        new()
        {
            ServerCertificateCustomValidationCallback = (_, shown, _, _) =>
                shown?.Thumbprint == _certificate.Thumbprint,
        };

    /// <summary>Sends back the frame that came and one with the status.</summary>
    private static async Task Echo(HttpContext http)
    {
        http.Response.ContentType = "application/grpc-web";
        // The body has been read before the handler gets it, so it must be one that can be
        // rewound.
        http.Request.Body.Position = 0;
        // Request and answer have the same message type, so the frame can go back byte for byte.
        await http.Request.Body.CopyToAsync(http.Response.Body);
        var trailer = "grpc-status:0\r\n"u8.ToArray();
        // A gRPC-Web frame starts with a flag byte and a length of four bytes, highest first. 0x80
        // marks the trailers, and these take 15 bytes, so the head is 80 00 00 00 0F.
        var head = new byte[5];
        head[0] = 0x80;
        BinaryPrimitives.WriteInt32BigEndian(head.AsSpan(1), trailer.Length);
        await http.Response.Body.WriteAsync(head);
        await http.Response.Body.WriteAsync(trailer);
    }

    private sealed class EchoClient(CallInvoker invoker) : ClientBase<EchoClient>(invoker)
    {
        /// <summary>
        /// Any protobuf message would do. This one has a Name, which carries the word both ways.
        /// </summary>
        private static readonly Marshaller<GrpcChannelConfiguration> Marshaller = Marshallers.Create(
            message => message.ToByteArray(),
            GrpcChannelConfiguration.Parser.ParseFrom
        );

        private static readonly Method<GrpcChannelConfiguration, GrpcChannelConfiguration> SayMethod = new(
            MethodType.Unary,
            "test.Echo",
            "Say",
            Marshaller,
            Marshaller
        );

        public async Task<string> Say(string word)
        {
            var message = new GrpcChannelConfiguration { Name = word };
            return (await CallInvoker.AsyncUnaryCall(SayMethod, null, default, message)).Name;
        }

        /// <summary>
        /// ClientBase only needs this to make a client for another host, which no test here does.
        /// </summary>
        protected override EchoClient NewInstance(ClientBaseConfiguration configuration) =>
            throw new NotSupportedException();
    }
}
