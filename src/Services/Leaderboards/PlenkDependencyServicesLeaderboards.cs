using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.LeaderboardV2;

public sealed class PlenkDependencyServicesLeaderboards : Core.Plenk.Dependency<PlenkDependencyServicesCommon>
{
    public override void Init(Core.Plenk.Builder plenkBuilder)
    {
        plenkBuilder.SetFactory(kit => new LeaderboardV2ServiceJson(
            kit.Get<ServiceClientBase>(),
            kit.Get<ServicesSettings>()
        ));
        plenkBuilder.SetFactory<LeaderboardServiceBase>(kit => kit.Get<LeaderboardV2ServiceJson>());
    }
}
