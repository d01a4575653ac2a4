/*
 * Plays many rounds of watching rewarded scenes under seeded chance and checks at the end that the
 * server's books agree. Each round goes through Watch, sometimes WatchElsewhere, and then EndDay,
 * which makes the places free again. _earned counts the scenes seen to their end and outlives
 * restarts, while _app is replaced by them. In the end there must be as many seen scenes as were
 * earned, and one payment for each that pays in coins.
 */
using Brisko.Ads.Engine;
using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Store;

/// <summary>Watches scenes on a bad line, leaves some of them early, and ends the game without a warning.</summary>
public sealed class UnrulyWatcherTest : IDisposable
{
    /// <summary>
    /// SCENES sets the number of rounds for a longer run; it must be a whole number.
    /// </summary>
    private static readonly int Shows = int.Parse(Environment.GetEnvironmentVariable("SCENES") ?? "12");

    private static readonly WatchToEarnSurfacingPoint[] Places =
    [
        WatchToEarnSurfacingPoint.FeatureCarousel,
        WatchToEarnSurfacingPoint.DailyBonus,
        WatchToEarnSurfacingPoint.SoloChallengeDesperateBuy,
    ];

    /// <summary>
    /// Made before the app and disposed of after it, so it lasts through restarts.
    /// </summary>
    private readonly RecordedLog _log = new();
    private readonly Random _chance = new(1);
    private TestApp _app = new(static table =>
        table.AddAllBelowFeatures().AddFeaturesBeside<GameboardViewModel>().AddStore()
    );
    private int _earned;

    public UnrulyWatcherTest() => Begin();

    /// <summary>
    /// Looked up at each use, because a restart puts another app into _app.
    /// </summary>
    private DialogManager Dialogs => _app.Get<DialogManager>();

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void Each_scene_gives_once_what_its_place_promises()
    {
        for (var i = 0; i < Shows; i++)
        {
            // Next(1) can only give 0, so about two rounds in three treat all requests alike. In
            // the others each request draws 0, 1 or 2.
            var worst = _chance.Next(3) == 0 ? 3 : 1;
            _app.Connection.NextCut = _ => (Cut)_chance.Next(worst);
            Watch(Places[_chance.Next(Places.Length)]);
            _app.Connection.NextCut = static _ => Cut.None;
            if (_chance.Next(4) == 0)
                WatchElsewhere(Places[_chance.Next(Places.Length)]);
            EndDay();
        }
        // A round earns at most one scene here and one elsewhere, so 12 rounds give 24 at most.
        // The lower bound, 3, keeps a run that earned next to nothing from passing.
        Assert.InRange(_earned, Shows / 4, 2 * Shows);
        // What is owed is settled every few minutes.
        _app.Until(() => Count($"select count(*) from seen_scenes") == _earned || Wait());
        // A reward in coins is either booked in the ledger or still waiting to be claimed. With 9
        // scenes seen, 2 of them at the excluded place, both counts together must come to 7.
        var coins = Count($"select count(*) from seen_scenes where surface <> 'SoloChallengeDesperateBuy'");
        Assert.Equal(
            coins,
            Count($"select count(distinct source) from ledger where source like 'ad %'")
                + Count($"select count(*) from claimables where package = 'ad_coins'")
        );
    }

    private void Watch(WatchToEarnSurfacingPoint place)
    {
        var scenes = _app.Get<WatchToEarnUIManager>();
        var show = scenes.ShowWatchToEarn(place, shouldShowRewardDialog: true);
        // One show in eight is cut off at a frame from 0 to 79, within 20 seconds at four frames a
        // second. The others never reach their end, since 2000 frames are the limit.
        var end = _chance.Next(8) == 0 ? _chance.Next(80) : int.MaxValue;
        var isEarned = false;
        for (var frame = 0; !show.IsCompleted || Dialogs.HasDialogs; frame++)
        {
            Assert.True(frame < 2000, "a page stays");
            _app.Run(0.25);
            Thread.Yield();
            // The message stays for many frames, so isEarned makes it count once. This comes
            // before the restart below: a scene finished in the very frame that ends the app is
            // still owed.
            if (!isEarned && (_app.Stage.Has("Earned/Done") || _app.Stage.HasText("5 coins are yours!")))
            {
                isEarned = true;
                _earned++;
            }
            if (frame == end)
            {
                // The task and the manager belong to the app that has ended, so the round stops
                // here.
                _app = _app.Restart();
                Begin();
                return;
            }
            // At most one tap or close a frame. The question comes first, as it is the answer to
            // closing early, which happens with a chance of 1 in 60 a frame until the reward is
            // earned.
            if (_app.Stage.Has("AdQuestion/Stop"))
                _app.Stage.Tap(_chance.Next(2) == 0 ? "AdQuestion/Stop" : "AdQuestion/Resume");
            else if (_app.Stage.Has("AdScreen/Close") && (isEarned || _chance.Next(60) == 0))
                _app.Stage.Tap("AdScreen/Close");
            else if (Dialogs.DialogStack.GetDialog<RewardsDialogViewModel>() is { CurrentConfig: not null } reward)
                reward.Close();
            else if (Dialogs.DialogStack.GetDialog<StandardDialogViewModel>() is { } notice)
                notice.Close();
        }
    }

    /// <summary>The player has another device, which says twice that he has seen a scene there.</summary>
    private void WatchElsewhere(WatchToEarnSurfacingPoint place)
    {
        var kit = ModelRoot.Instance!.Plenk;
        // Storage of its own makes this a second device, while the user context keeps it the same
        // player.
        var storage = new ClientStorage(new InMemoryPreferences());
        var player = AdStart.Describe(ModelRoot.Instance);
        var server = new AdServer(
            kit.Get<WebClientBase>(),
            kit.Get<ServiceClientBase>().Settings.BriskoServiceUrl,
            player.UserContext,
            new(kit.Get<DeviceInfoBase>(), player.AppVersion, storage, static () => "en"),
            storage
        );
        var reports = _app.Get<AdsManager>().DravManager.AdFactory!.ReportService;
        var (answer, _) = _app.Wait(server.SelectAds("scene", 1, "elsewhere", reports));
        var impression = AdEntityMapper.ToSlots(answer!)!["scene"].Ads[0].ImpressionId;
        // Lets the length of a scene pass, as a grant that comes too early is refused.
        _app.Run(Scenes.Seconds);
        var service = new RewardedAdsService(kit.Get<IQSRService>());
        // Both reports succeed, yet _earned rises by one: the final count fails if the repeat is
        // booked as another scene.
        for (var time = 0; time < 2; time++)
            Assert.True(_app.Wait(service.GrantOptimisticRewardedAdRewards(impression, place)).IsSuccessful);
        _earned++;
    }

    /// <summary>The places have scenes again.</summary>
    private void EndDay()
    {
        // 100000 seconds are more than the 86400 of a day. The app keeps its own list of
        // impressions, which must be emptied too.
        _app.Backend.Do(static call => call.Data.Run($"update seen_scenes set time = time - 100000"));
        _app.Get<RemoteStorageManager>().Facade<RemoteStorageModel.WatchToEarn>().Model.LocalImpressions.Clear();
    }

    private bool Wait()
    {
        _app.Run(30);
        return false;
    }

    private long Count(FormattableString sql)
    {
        var count = 0L;
        _app.Backend.Do(call => count = call.Data.Number(sql) ?? 0);
        return count;
    }

    /// <summary>
    /// Needed for the first app and again after each restart, since a new app has neither its
    /// managers nor a ready SDK.
    /// </summary>
    private void Begin()
    {
        _app.Get<WatchToEarnUIManager>();
        _app.Play();
        _app.Until(() => _app.Get<AdsManager>().IsDravSdkInitialized.Value);
    }
}
