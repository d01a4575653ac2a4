/*
 * Tests that KitTunables keeps what a ConfigUpdatedEvent brings and lays it over the settings of
 * several kits. Tell dispatches such an event on the shared GameEventBus, and ApplyTo then returns
 * settings with the kept values put in.
 */
using Brisko.Core.Net;
using Brisko.Core.Util;
using Brisko.Metrics.Analytics;
using Brisko.Payments.IAP;
using Brisko.Plenk.Services.Track;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Common.Events;

namespace Lexaloo.Tests;

public sealed class KitTunablesTest : IDisposable
{
    private readonly InMemoryPreferences _preferences = new();
    private readonly KitTunables _tunables;

    public KitTunablesTest()
    {
        TestApp.NewProcess();
        _tunables = new KitTunables(_preferences);
    }

    public void Dispose() => _tunables.Dispose();

    [Fact]
    public void The_next_start_has_what_the_back_end_said_last()
    {
        var usual = new NetSettings();
        Tell(active: 2, network: 40);
        // The 2 seconds told for the active check come out as 5, while the 40 for the network are
        // taken as they are.
        Assert.Equal(
            usual with
            {
                ActiveCheckTimeoutTimeSpan = TimeSpan.FromSeconds(5),
                DefaultTimeoutTimeSpan = TimeSpan.FromSeconds(40),
            },
            _tunables.ApplyTo(usual)
        );
        Assert.Equal(1.5f, _tunables.ApplyTo(new AnalyticsSettings("7", "1")).FrameRateLimiterMultiplier);
        Assert.Equal(TimeSpan.FromSeconds(30), _tunables.ApplyTo(new InAppPurchaseSettings()).StoreInitTimeout);
        Assert.Equal(20, _tunables.ApplyTo(new BatchedTrackSettings()).NormalPrioritySettings.MaxBatchSize);
        // Nulls withdraw the earlier values. The network timeout is the usual one again, but the
        // active check is set to 30 seconds.
        Tell(active: null, network: null);
        Assert.Equal(usual with { ActiveCheckTimeoutTimeSpan = TimeSpan.FromSeconds(30) }, _tunables.ApplyTo(usual));
        // Clear answers false once all the values have been withdrawn.
        Assert.False(_tunables.Clear());
    }

    /// <summary>
    /// The last three values depend on active: null withdraws them as well, and any number sends
    /// 1.5, 30 and 20.
    /// </summary>
    private static void Tell(int? active, int? network) =>
        GameEventBus.Instance.Dispatch(
            new ConfigUpdatedEvent(
                new ConfigModel(
                    new ProtoDatabase(),
                    new()
                    {
                        ActiveCheckTimeoutSeconds = active,
                        NetworkTimeoutSeconds = network,
                        FrameRateLimiterMultiplier = active is null ? null : 1.5f,
                        InAppPurchaseStoreInitTimeoutSeconds = active is null ? null : 30,
                        TrackBatchNormalPriorityMaxBatchSize = active is null ? null : 20,
                    }
                ),
                new()
            )
        );
}
