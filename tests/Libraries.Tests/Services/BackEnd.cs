using Brisko.Core.Net;
using Brisko.Core.Net.Engine;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.Tests.Kit;
using Microsoft.AspNetCore.Http;

namespace Lexaloo.Tests.Services;

/// <summary>The client of the services, and a server that answers it as the test says.</summary>
public sealed class BackEnd : IAsyncDisposable
{
    private readonly EngineWebClient _webClient;

    private BackEnd(LoopbackServer server)
    {
        Server = server;
        _webClient = new EngineWebClient(Patient with { MaxInternalErrorRetries = 0 }, MainThread);
        Settings = new ServicesSettings.Builder
        {
            BriskoAppId = "7",
            BriskoServiceUrl = server.Address,
            AllowCustomServiceUrl = true,
            ServiceTimeoutTimeSpan = TimeSpan.Zero,
            ThreadDispatcher = MainThread,
        }.Build();
        Client = NewClient();
    }

    /// <summary>Without a time limit, since a busy machine may need any time.</summary>
    public static NetSettings Patient { get; } =
        new() { DefaultTimeoutTimeSpan = TimeSpan.Zero, ActiveCheckTimeoutTimeSpan = TimeSpan.Zero };

    public LoopbackServer Server { get; }

    public ManualDispatcher MainThread { get; } = new();

    public ServicesSettings Settings { get; }

    public ServiceClient Client { get; }

    public static async Task<BackEnd> Start(RequestDelegate answer) => new(await LoopbackServer.Start(answer));

    /// <summary>Answers everything with the same JSON.</summary>
    public static Task<BackEnd> Start(string json, int status = 200, params (string Name, string Value)[] headers) =>
        Start(http => Answer(http, json, status, headers));

    public static Task Answer(
        HttpContext http,
        string json,
        int status = 200,
        params (string Name, string Value)[] headers
    )
    {
        http.Response.StatusCode = status;
        http.Response.ContentType = "application/json";
        foreach (var (name, value) in headers)
            http.Response.Headers[name] = value;
        return http.Response.WriteAsync(json);
    }

    public static ServiceSession Session(string? token = "abc")
    {
        var session = new ServiceSession(null, new Vrid(42), Snid.IrvoGameAccount, new Snuid("42"), null);
        session.SetPlayerId(new Pid(42));
        if (token != null)
            session.SetToken(token, DateTime.MaxValue);
        return session;
    }

    public BackEnd LogIn()
    {
        Client.SetSession(Session());
        return this;
    }

    /// <summary>One that speaks for the app.</summary>
    public ServiceClient NewInternalClient() => new AppClient(_webClient, Settings);

    /// <summary>Lets the main thread run until the answer is there.</summary>
    public Task<T> Await<T>(Task<T> task) => MainThread.RunUntil(task);

    public async ValueTask DisposeAsync()
    {
        Client.Dispose();
        _webClient.Dispose();
        await Server.DisposeAsync();
    }

    private ServiceClient NewClient() => new(_webClient, Settings, new DeviceInfoDefault());

    private sealed class AppClient(WebClientBase webClient, ServicesSettings settings)
        : ServiceClient(webClient, settings, new DeviceInfoDefault())
    {
        public override bool HasInternalAuth => true;
    }
}
