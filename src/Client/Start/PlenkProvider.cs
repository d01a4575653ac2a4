using Brisko.Core;
using Brisko.Core.EngineUtil;
using Brisko.Core.Net;
using Brisko.Core.Net.Engine;
using Brisko.Core.Util;
using Brisko.Metrics.Analytics;
using Brisko.Payments.IAP.Impl;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Hublet;
using Brisko.Plenk.Services.Log;
using Brisko.Plenk.Services.Track;
using Brisko.ProtoDB;
using Brisko.Schedulers;
using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Client;

/// <summary>Makes the kit of a place with the game's own settings.</summary>
internal static class PlenkProvider
{
    /// <param name="set">Whatever else is there already.</param>
    public static Plenk Make(GamePlace place, IProtoDatabase database, KitTunables tunables, Action<Plenk.Builder> set)
    {
        var app = place.App;
        var kit = new Plenk.Builder(new PlenkSettings(app.MasterAppId, app.AppId, app.BuildFullVersion));
        kit.Register<PlenkDependencyLexalooServices>();
        kit.Register<PlenkDependencyLexalooGrpc>();
        kit.Register<PlenkDependencyLogin>();
        kit.Register<PlenkDependencyServicesLog>();
        kit.Register<PlenkDependencyCoreNetEngine>();
        kit.Register<PlenkDependencyCoreUtilEngine>();
        kit.Set(app);
        kit.Set(place.Files);
        kit.Set(database);
        kit.Set<Scheduler>(new SchedulerUnsortedList(static () => TimeSpan.FromSeconds(Clock.RealNow)));
        kit.Set(
            tunables.ApplyTo(
                new NetSettings
                {
                    ActiveCheckUrl = place.HealthUrl,
                    // Another program may have taken its address, and would get the player's token.
                    MayReach = address => !address.IsLoopback || place.Backend.IsFound,
                }
            )
        );
        kit.AddDecorator<AnalyticsSettings>((_, settings) => tunables.ApplyTo(settings));
        kit.AddDecorator<BatchedTrackSettings>((_, settings) => tunables.ApplyTo(settings));
        kit.Set(new HubletSettings.Builder { Host = new Uri(place.ServerUrl).Host, Port = place.LinePort }.Build()!);
        kit.SetFactory(all =>
            new ServicesSettings.Builder
            {
                BriskoAppId = app.AppId,
                BriskoNetworkAppId = app.AppId,
                BriskoServiceUrl = place.ServerUrl,
                AllowCustomServiceUrl = true,
                ThreadDispatcher = all.Get<ThreadDispatcherBase>(),
            }.Build()
        );
        kit.SetFactory<INativePlugins>(all => new NativePlugins(
            all.Get<ServiceClientLexaNetworkAppId>(),
            new PurchaseSheet()
        ));
        set(kit);
        place.Change?.Invoke(kit);
        return kit.Build(validateDependencyUnions: true);
    }
}
