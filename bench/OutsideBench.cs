using System.Diagnostics;
using Lexaloo.App;
using Lexaloo.Client.Gallery;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Bench;

/// <summary>What leads out of this machine. Most players never see any of it.</summary>
internal static class OutsideBench
{
    public static void Run()
    {
        using var stage = new Stage(new ManualClock(), new Host(new Device("Bench", 375, 812, 160)));
        using var app = new SampleApp();
        var root = ModelRoot.Instance!;
        // A start has them anyway.
        object[] others =
        [
            root.StoreUIManager,
            root.RewardsUIManager,
            root.MysteryBoxManager,
            root.SettingsManager,
            root.NavigationManager,
            root.FeatureProgressionManager,
            root.DeepLinkManager,
            root.DynamicLinkManager,
            root.RemoteStorageManager,
        ];
        var (start, allocated) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
        object[] made =
        [
            root.SharingManager,
            root.InviteFriendsUIManager,
            root.ReferralManager,
            root.Get<ReferralsUIManager>(),
            root.TieredReferralUIManager,
            root.Get<FacebookFriendsManager>(),
            root.SubscriptionsManager,
            root.Get<QStoreUIManager>(),
            root.Get<TapjoyOfferwallUIManager>(),
            root.Get<AppTrackingConsentUIManager>(),
        ];
        var time = Stopwatch.GetElapsedTime(start).TotalNanoseconds;
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        Measure.Print("outside: made at a start, with all doors closed", time, allocated);
        GC.KeepAlive((others, made));
    }
}
