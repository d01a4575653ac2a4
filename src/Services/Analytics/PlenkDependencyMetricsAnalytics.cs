/*
 * Registers the factories for the analytics settings, the shared state and the service. Create
 * builds AnalyticsService with its helpers and hands them the same SharedState, so that the phase
 * set through the service and the session id set by Sessions reach the frame reports and the
 * telemetry.
 */
using Brisko.Core;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Log;
using Brisko.Plenk.Services.Track;

namespace Brisko.Metrics.Analytics;

/// <summary>It measures itself; the app only tells where the player is, and each frame.</summary>
public sealed class PlenkDependencyMetricsAnalytics
    : Core.Plenk.Dependency<PlenkDependencyServicesTrack, PlenkDependencyServicesLog>
{
    public override void Init(Core.Plenk.Builder plenkBuilder)
    {
        plenkBuilder.SetFactory(kit =>
        {
            var settings = kit.Get<PlenkSettings>();
            // Only the id and version come from the kit; the time spans keep the defaults of
            // AnalyticsSettings.
            return new AnalyticsSettings(settings.AppId, settings.AppVersion);
        });
        plenkBuilder.SetFactory(kit => new SharedState(
            kit.Get<AnalyticsSettings>(),
            kit.Get<DeviceInfoBase>(),
            kit.Get<LogServiceBase>()
        ));
        plenkBuilder.SetFactory(Create);
    }

    private static AnalyticsService Create(Core.Plenk.Initializer kit)
    {
        var (state, settings) = (kit.Get<SharedState>(), kit.Get<AnalyticsSettings>());
        var (track, preferences) = (kit.Get<TrackServiceBase>(), kit.Get<PreferencesBase>());
        // No field holds the telemetry: the event's delegate keeps it alive, and Add's parameters
        // have to match the event.
        kit.Get<BatchedLogService>().BatchSent += new AnalyticsTelemetry(state).Add;
        return new AnalyticsService(
            state,
            track,
            kit.Get<ServiceClientBase>(),
            kit.Get<IApplicationLifecycleConsumer>(),
            kit.Get<IHeartBeat>(),
            new Sessions(state, settings, track, preferences),
            new PlayerFacts(settings, track, preferences, kit.Get<DeviceInfoBase>()),
            new FrameReports(state, settings, track)
        );
    }
}
