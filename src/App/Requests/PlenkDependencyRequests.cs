/*
 * Tells the builder how to make what requests to the back end pass through, and the clients built
 * on top of it. Plain objects are handed over ready made with Set; whatever needs other parts gets
 * a factory that asks the kit for them when it runs. QSRService stands in the middle: it takes the
 * policies, the coordinator and the player's patience, and the clients reach it as IQSRService.
 */
using Brisko.Core;
using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.EventBus.Interfaces;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Identity;
using Lexaloo.Common.Tasks;

namespace Lexaloo.App;

/// <summary>
/// The way to the game's back end, and the clients that start-up and log-in need. Those of a feature are made where its
/// managers are.
/// </summary>
public sealed class PlenkDependencyRequests
    : Plenk.Dependency<PlenkDependencyServicesCommon, PlenkDependencyServicesIdentity>
{
    public override void Init(Plenk.Builder plenkBuilder)
    {
        plenkBuilder.Set(new QSRServiceSettings());
        plenkBuilder.Set<ITaskDelayProvider>(new TaskDelayProvider());
        plenkBuilder.Set(new NetworkCallCoordinator());
        // Holds changing state, so whoever begins or renews a hold must use this same instance
        // that QSRService is given; a second one would never end its requests.
        plenkBuilder.Set(new PlayerPatience());
        plenkBuilder.SetFactory(kit => new NetworkCallConfig(kit.Get<PreferencesBase>(), kit.Get<IEventBus>()));
        plenkBuilder.SetFactory(kit => new TelemetryHandleFactory(kit.Get<PreferencesBase>(), TimeUtil.Clock));
        // The service gets a random generator of its own, seeded by one draw from the kit's, so
        // that its later draws don't shift the sequence others see.
        plenkBuilder.SetFactory(kit => new QSRService(
            kit.Get<ServiceClientBase>(),
            kit.Get<QSRServiceSettings>(),
            kit.Get<DeviceInfoBase>(),
            kit.Get<NetStatusBase>(),
            kit.Get<NetworkCallCoordinator>(),
            kit.Get<NetworkCallConfig>(),
            kit.Get<TelemetryHandleFactory>(),
            kit.Get<ITaskDelayProvider>(),
            kit.Get<PlayerPatience>(),
            new Random(kit.Get<Random>().Next())
        ));
        // Leads the interface to the registration above instead of constructing a second service
        // here.
        plenkBuilder.SetFactory<IQSRService>(kit => kit.Get<QSRService>());
        plenkBuilder.SetFactory(kit => new MetricFireService(
            kit.Get<IQSRService>(),
            kit.Get<PreferencesBase>(),
            kit.Get<IEventBus>(),
            kit.Get<IHeartBeat>()
        ));
        plenkBuilder.SetFactory(kit => new HttpService(kit.Get<WebClientBase>()));
        plenkBuilder.SetFactory(kit => new HqxExvoService(
            kit.Get<ServiceClientBase>(),
            kit.Get<ServicesSettings>(),
            kit.Get<DeviceInfoBase>(),
            kit.Get<IQSRService>()
        ));

        Add<ISessionService>(service => new SessionService(service));
        Add<IConfigService>(service => new ConfigService(service));
        Add<INetworkAccountService>(service => new NetworkAccountService(service));
        Add<IBadgeService>(service => new BadgeService(service));
        // Needs more than the IQSRService, so it can't go through Add.
        plenkBuilder.SetFactory<IUserService>(kit => new UserService(
            kit.Get<IQSRService>(),
            kit.Get<ServicesSettings>(),
            kit.Get<ServiceEnvironment>(),
            kit.Get<WebClientBase>()
        ));

        // T is given as the interface at each call, so the client is registered under that and not
        // under its class.
        void Add<T>(Func<IQSRService, T> client) => plenkBuilder.SetFactory(kit => client(kit.Get<IQSRService>()));
    }
}
