using Brisko.Core;
using Brisko.Plenk.Services.Track;

namespace Brisko.Metrics.Analytics;

public sealed class PlenkDependencyMetricsAnalytics : Core.Plenk.Dependency<PlenkDependencyServicesTrack>
{
    public override void Init(Core.Plenk.Builder plenkBuilder) =>
        plenkBuilder.SetFactory(kit => new AnalyticsService(
            kit.Get<TrackServiceBase>(),
            kit.Get<PlenkSettings>().AppVersion
        ));
}
