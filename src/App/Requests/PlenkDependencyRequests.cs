using Brisko.Core;
using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.Util;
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
        plenkBuilder.SetFactory(kit => new NetworkCallConfig(kit.Get<PreferencesBase>()));
        plenkBuilder.SetFactory(kit => new TelemetryHandleFactory(kit.Get<PreferencesBase>(), TimeUtil.Clock));
        plenkBuilder.SetFactory(kit => new QSRService(
            kit.Get<ServiceClientBase>(),
            kit.Get<QSRServiceSettings>(),
            kit.Get<DeviceInfoBase>(),
            kit.Get<NetStatusBase>(),
            kit.Get<NetworkCallCoordinator>(),
            kit.Get<NetworkCallConfig>(),
            kit.Get<TelemetryHandleFactory>(),
            kit.Get<ITaskDelayProvider>(),
            new Random(Environment.TickCount)
        ));
        plenkBuilder.SetFactory<IQSRService>(kit => kit.Get<QSRService>());
        plenkBuilder.SetFactory(kit => new HttpService(kit.Get<WebClientBase>()));
        plenkBuilder.SetFactory<ISessionService>(kit => new SessionService(kit.Get<IQSRService>()));
        plenkBuilder.SetFactory<IConfigService>(kit => new ConfigService(kit.Get<IQSRService>()));
        plenkBuilder.SetFactory<IGamesService>(kit => new GamesService(kit.Get<IQSRService>()));
        plenkBuilder.SetFactory<IMoveService>(kit => new MoveService(kit.Get<IQSRService>()));
        plenkBuilder.SetFactory<IUserService>(kit => new UserService(
            kit.Get<IQSRService>(),
            kit.Get<ServicesSettings>(),
            kit.Get<ServiceEnvironment>(),
            kit.Get<WebClientBase>()
        ));
    }
}
