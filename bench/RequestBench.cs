/*
 * Compares the median time of a request through ServiceClient with that of a bare HttpClient, both
 * against one loopback server that gives the same short answer. Run builds the client with a
 * session and a token, then makes one request of each kind per round. A single dispatcher serves
 * the client and also pumps this thread while either request is under way, so both wait in the
 * same manner.
 */
using Brisko.Core.Net;
using Brisko.Core.Net.Engine;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.Tests.Services;
using Microsoft.AspNetCore.Http;

namespace Lexaloo.Bench;

/// <summary>
/// A small authenticated request to a server on this machine, beside the same with <see cref="HttpClient"/> alone. Both
/// take turns, so that whatever else the machine does slows both.
/// </summary>
public static class RequestBench
{
    private static readonly int WarmUp = Measure.Times(1000);
    private static readonly int Requests = Measure.Times(2000);

    public static async Task Run()
    {
        await using var server = await LoopbackServer.Start(http => http.Response.WriteAsync("""{"games":[]}"""));
        var address = server.Address;

        var mainThread = new BusyDispatcher();
        using var webClient = new EngineWebClient(new NetSettings(), mainThread);
        var settings = new ServicesSettings.Builder
        {
            BriskoAppId = "7",
            BriskoServiceUrl = address,
            AllowCustomServiceUrl = true,
            ThreadDispatcher = mainThread,
        }.Build();
        using var client = new ServiceClient(webClient, settings, new DeviceInfoDefault());
        var session = new ServiceSession(null, new Vrid(42), Snid.IrvoGameAccount, new Snuid("42"), null);
        // The token has no end in practice, so no request has to renew it while the clock runs.
        session.SetToken("abc", DateTime.MaxValue);
        client.SetSession(session);
        using var http = new HttpClient();

        var alone = new double[Requests];
        var authenticated = new double[Requests];
        // Rounds below zero are made but not kept: with 1000 and 2000, i runs from -1000 to 1999
        // and the last 2000 rounds count.
        for (var i = -WarmUp; i < Requests; i++)
        {
            var httpTime = Measure.Once(() => mainThread.PumpUntil(GetString(http, address)));
            var clientTime = Measure.Once(() => mainThread.PumpUntil(client.RequestString("games", WebMethod.Get)));
            if (i >= 0)
                (alone[i], authenticated[i]) = (httpTime, clientTime);
        }
        Array.Sort(alone);
        Array.Sort(authenticated);
        Measure.Print("requests: HttpClient alone", alone[Requests / 2], 0);
        Measure.Print("requests: ServiceClient.RequestString", authenticated[Requests / 2], 0);
        // The times are in nanoseconds: medians of 350,000 and 200,000 give 0.150 ms.
        var more = (authenticated[Requests / 2] - alone[Requests / 2]) / 1e6;
        Console.WriteLine($"{more:0.000} ms more (at most 0.3)");
    }

    private static async Task<string> GetString(HttpClient http, string address)
    {
        // The address has to end with a slash, as the path is simply appended.
        using var request = new HttpRequestMessage(HttpMethod.Get, address + "games");
        request.Headers.TryAddWithoutValidation("Authorization", "token abc");
        using var response = await http.SendAsync(request);
        return await response.Content.ReadAsStringAsync();
    }
}
