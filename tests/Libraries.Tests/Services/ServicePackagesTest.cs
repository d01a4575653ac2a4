/*
 * Puts a whole app together from the service packages and sends real requests to a loopback
 * server, to show that the packages fit each other. The builder registers the packages, then
 * replaces the dispatcher and the network check settings and decorates the service settings, so
 * that traffic goes to the server. After Build, the test starts the network check, sends one
 * request and looks at what arrived.
 */
using Brisko.Core;
using Brisko.Core.Net;
using Brisko.Core.Net.Engine;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Compliance;
using Brisko.Plenk.Services.CsReport;
using Brisko.Plenk.Services.EXVO;
using Brisko.Plenk.Services.Graph;
using Brisko.Plenk.Services.LeaderboardV2;
using Brisko.Plenk.Services.Media;
using Brisko.Plenk.Services.Messaging;
using Brisko.Plenk.Services.ProfanityFilter;
using Brisko.Plenk.Services.Storage;
using Lexaloo.Tests.Kit;

namespace Lexaloo.Tests.Services;

public class ServicePackagesTest
{
    [Fact]
    public async Task An_app_gets_its_services_and_says_where_their_back_end_is()
    {
        await using var server = await LoopbackServer.Start(http => BackEnd.Answer(http, "{}"));
        var mainThread = new ManualDispatcher();
        var builder = new Plenk.Builder(new PlenkSettings("7", "77", "1.2.3"));
        builder.RegisterAll([
            typeof(PlenkDependencyCoreNetEngine),
            typeof(PlenkDependencyServicesCompliance),
            typeof(PlenkDependencyServicesCsReport),
            typeof(PlenkDependencyServicesExvo),
            typeof(PlenkDependencyServicesGraph),
            typeof(PlenkDependencyServicesLeaderboards),
            typeof(PlenkDependencyServicesMedia),
            typeof(PlenkDependencyServicesMessaging),
            typeof(PlenkDependencyServicesProfanityFilter),
            typeof(PlenkDependencyServicesStorage),
        ]);
        // Work for the main thread now runs only while RunUntil drives this dispatcher, so the
        // test passes its tasks through RunUntil instead of awaiting them directly.
        builder.SetFactory<ThreadDispatcherBase>(_ => mainThread);
        // A delay of an hour keeps a second periodic check from adding another "/" to the requests
        // that are compared below.
        builder.SetFactory(_ =>
            BackEnd.Patient with
            {
                ActiveCheckUrl = server.Address,
                PeriodicCheckDelayTimeSpan = TimeSpan.FromHours(1),
            }
        );
        // A decorator starts from the settings already made, so the ids from PlenkSettings stay:
        // 77 must still come out as BriskoNetworkAppId.
        builder.AddDecorator<ServicesSettings>(
            (_, settings) =>
                new ServicesSettings.Builder(settings)
                {
                    BriskoServiceUrl = server.Address,
                    AllowCustomServiceUrl = true,
                    ServiceTimeoutTimeSpan = TimeSpan.Zero,
                }.Build()
        );

        using var plenk = builder.Build(validateDependencyUnions: true);
        var client = plenk.Get<ServiceClientBase>();
        // The first check is awaited before the request goes out, which fixes the order "/" and
        // then "/hello".
        plenk.Get<NetStatusBase>().StartPeriodicCheck();
        await mainThread.RunUntil(plenk.Get<NetStatusBase>().WaitForFirstCheck());
        await mainThread.RunUntil(client.RequestString("hello", WebMethod.Get));

        Assert.Equal(["/", "/hello"], server.Requests.Select(request => request.Target));
        Assert.Equal("77", client.Settings.BriskoNetworkAppId);
        // The app id 7 is already filled in, while {0} stays open for the player.
        Assert.Equal(
            "/graph/v1.1/app/7/player/{0}/links/view",
            ((GraphService)plenk.Get<GraphServiceBase>()).ViewLinksUrlTemplate
        );
        // The concrete type and its base must lead to one object, or callers would work with two
        // separate leaderboard services.
        Assert.Same(plenk.Get<LeaderboardV2ServiceJson>(), plenk.Get<LeaderboardServiceBase>());
    }
}
