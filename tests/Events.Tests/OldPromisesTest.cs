/*
 * Checks that a reward for a scene watched offline still reaches the player weeks later. The test
 * starts the game, cuts the connection once an ad is loaded, shows the scene and restarts the game
 * with the clock moved on. Begin serves both starts. Has knows where the reward of a place is to
 * be found, either with a manager of the client or in the server's database, which Count reads.
 */
using Lexaloo.Board;
using Lexaloo.Clubs;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Events;

/// <summary>Somebody sees a scene without a connection, ends the game, and comes back after weeks.</summary>
public sealed class OldPromisesTest : IDisposable
{
    private readonly RecordedLog _log = new();

    private TestApp _app = new(static table =>
        table
            .AddAllBelowFeatures()
            .AddFeaturesBeside<GameUIManager>()
            .AddFeaturesBeside<StoreUIManager>()
            .AddFeaturesBeside<GuildsManager>()
            .AddFeaturesBeside<WordWheelManager>()
    );

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    [Theory]
    [InlineData(WatchToEarnSurfacingPoint.FeatureCarousel, false)]
    [InlineData(WatchToEarnSurfacingPoint.FeatureCarousel, true)]
    [InlineData(WatchToEarnSurfacingPoint.SoloChallengeDesperateBuy, false)]
    [InlineData(WatchToEarnSurfacingPoint.SoloChallengeDesperateBuy, true)]
    [InlineData(WatchToEarnSurfacingPoint.GuildLeaderboard, true)]
    [InlineData(WatchToEarnSurfacingPoint.CasualGameEvent, true)]
    [InlineData(WatchToEarnSurfacingPoint.CasualGameEvent, true, 25)]
    public void What_a_scene_has_promised_is_still_his(WatchToEarnSurfacingPoint place, bool leavesScene, int days = 27)
    {
        Begin();
        // An ad must be there before the connection goes, as none can be loaded afterwards.
        _app.Until(_app.Get<AdsManager>().IsRewardedAdLoaded);
        _app.Connection.NextCut = static _ => Cut.Offline;
        _app.IsOnline.Value = false;
        // Not waited for here: the scene is still open, and in some cases it is never closed
        // before the restart.
        var show = _app.Get<WatchToEarnUIManager>().ShowWatchToEarn(place, shouldShowRewardDialog: false);
        _app.Run(12);
        Assert.True(_app.Stage.Has("AdScreen/Close"));
        if (leavesScene)
        {
            _app.Stage.Tap("AdScreen/Close");
            Assert.True(_app.Wait(show));
        }

        // The field takes the new app, so that Dispose and the helpers work on that one.
        _app = _app.Restart();
        _app.Clock.Advance(TimeSpan.FromDays(days));
        Begin();
        _app.Until(() => Count($"select count(*) from seen_scenes") > 0);
        // Between two events the next one begins in the morning.
        _app.Skip(TimeSpan.FromHours(8));

        _app.Until(() => Has(place));
    }

    /// <summary>
    /// A place without a line of its own falls to IsOwed, as SoloChallengeDesperateBuy does.
    /// </summary>
    private bool Has(WatchToEarnSurfacingPoint place) =>
        place switch
        {
            WatchToEarnSurfacingPoint.FeatureCarousel => _app.Get<EconomyManager>().GetUnclaimedW2ERewards().Any(),
            WatchToEarnSurfacingPoint.CasualGameEvent => _app.Get<WordWheelManager>()
                .Puzzles.Any(static wheel => wheel.PaidToUnlock),
            // They wait for his next club.
            WatchToEarnSurfacingPoint.GuildLeaderboard => Count($"select sum(count) from waiting_trophies") > 0,
            _ => _app.Get<WatchToEarnUIManager>().IsOwed(place),
        };

    private long Count(FormattableString sql)
    {
        var count = 0L;
        // A sum over no rows is null in SQL and counts as 0 here, so the test goes on waiting
        // instead of failing.
        _app.Backend.Do(call => count = call.Data.Number(sql) ?? 0);
        return count;
    }

    private void Begin()
    {
        _ = (_app.Get<WatchToEarnUIManager>(), _app.Get<WordWheelManager>());
        _app.Play();
        _app.Until(() => _app.Get<AdsManager>().IsDravSdkInitialized.Value);
    }
}
