/*
 * Runs the app against prepared back end answers and checks which features are open. Unlocks come
 * from two sides: the player's count of moves, compared with the milestones, and the feature
 * flags, which are fetched and saved through requests. The tests fail, delay or refuse these
 * requests and restart the app to see what survives. Managers are read through properties, so
 * after a restart they come from the new app, and each test fetches the one it needs before it
 * calls Play.
 */
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Ui;

public sealed class FeatureProgressionTest : IDisposable
{
    private readonly RecordedLog _log = new();
    /// <summary>
    /// Not readonly, because some tests put the restarted app in its place; Dispose then closes the
    /// current one.
    /// </summary>
    private TestApp _app = new(table => table.AddAllBelowFeatures());
    private readonly Heard<FeatureMilestoneUpdatedEvent> _unlocked = new();
    private readonly Heard<UserStatsUpdatedEvent> _counted = new();

    private FeatureProgressionManager Progress => _app.Get<FeatureProgressionManager>();

    private FtueFlagManager Flags => _app.Get<FtueFlagManager>();

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void Features_come_with_the_moves()
    {
        Assert.False(Progress.IsFeatureUnlocked(MilestoneFeatureNames.Chat));
        _app.Play();
        // Waits for the first milestone event and for Clubs to be recorded as locked, so that the
        // checks below don't read a state that is still changing.
        _app.Until(() => _unlocked.Count == 1 && Flags.GetFeatureFlagState(MilestoneFeatureNames.Clubs) == false);
        Assert.True(Progress.IsFeatureUnlocked(MilestoneFeatureNames.Chat));
        Assert.True(Progress.IsFeatureUnlocked(MilestoneFeatureNames.LegendaryLadder));
        Assert.False(Progress.IsFeatureUnlocked(MilestoneFeatureNames.Achievements));
        Assert.False(Progress.IsBadgeFeatureLocationEnabled(RedBadgeLocation.GuildsChat));

        // An answer that is still on its way would take the moves back.
        _app.Until(() => _counted.Count > 0);
        // A milestone is reached when the total equals its number of moves. With 9 the next one
        // still lies at 10, and with 10 its features open and the next lies at 20.
        Assert.Equal([MilestoneFeatureNames.Leaderboards], Move(9));
        Assert.Equal((1, 10), (Progress.GetTaxonomyData().CurrentMilestoneIndex, NextMoves));
        Assert.Equal([MilestoneFeatureNames.Clubs, MilestoneFeatureNames.DailyLoginCalendarV2], Move(10));
        Assert.Equal((2, 20), (Progress.GetTaxonomyData().CurrentMilestoneIndex, NextMoves));
    }

    [Fact]
    public void Features_come_with_a_count_of_moves_that_comes_late()
    {
        // Stands for the moment at which the count arrives. Only the request for the stats waits
        // for it; the others get a completed task and pass at once.
        var count = new TaskCompletionSource();
        _app.Answers.Answer("get_pellow_stats", _ =>
            (200, $$$"""{"{{{_app.Get<LoginManager>().HqxId}}}_WordGame":{"totalMoves":9}}""")
        );
        _app.Answers.Held = request => request.RequestId == "get_pellow_stats" ? count.Task : Task.CompletedTask;
        _ = Progress;
        _app.Play();
        _app.Until(() => Flags.GetFeatureFlagState(MilestoneFeatureNames.Clubs) == false);
        // The flags are there but the count is not, so Leaderboards must stay locked even after
        // some time.
        _app.Run(1);
        Assert.False(Progress.IsFeatureUnlocked(MilestoneFeatureNames.Leaderboards));
        count.SetResult();
        _app.Until(() => Progress.IsFeatureUnlocked(MilestoneFeatureNames.Leaderboards));
    }

    [Fact]
    public void Flags_that_did_not_come_at_the_login_come_later()
    {
        var failures = 0;
        // The first request fails and later ones bring an empty set of flags. The counter also
        // tells the test when the failure has happened.
        _app.Answers.Answer("get_ftue_flags", _ => failures++ == 0 ? (503, "") : (200, "{}"));
        Assert.False(Progress.IsFeatureUnlocked(MilestoneFeatureNames.Chat));
        _app.Play();
        _app.Until(() => failures == 1);
        Assert.False(Progress.IsFeatureUnlocked(MilestoneFeatureNames.Chat));
        // Coming back to the app is what makes it ask for the flags again.
        GameEventBus.Instance.Dispatch(new WarmLaunchedEvent());
        _app.Until(() => Progress.IsFeatureUnlocked(MilestoneFeatureNames.Chat));
    }

    [Fact]
    public void A_feature_is_locked_also_before_the_back_end_has_heard_so()
    {
        // Saving the locks fails, yet Clubs must count as locked here and the first features must
        // still open.
        _app.Answers.Answer("set_ftue_flags", _ => (500, ""));
        _ = Progress;
        _app.Play();
        _app.Until(() => Progress.IsFeatureProgressionReadyObservable.Value);
        Assert.False(Progress.IsFeatureUnlocked(MilestoneFeatureNames.Clubs));
        Assert.True(Progress.IsFeatureUnlocked(MilestoneFeatureNames.LegendaryLadder));
    }

    [Fact]
    public void Whoever_has_a_feature_keeps_it_when_a_lock_comes_late()
    {
        _ = Flags;
        _app.Play();
        _app.Until(() => Flags.FlagDataReady.Value);
        // Both calls succeed, but the lock that follows the unlock changes nothing: the flag stays
        // true, now and after the restart.
        foreach (var isUnlocked in (bool[])[true, false])
            Assert.True(_app.Wait(Flags.SetFeatureFlagDataAsync([MilestoneFeatureNames.Clubs], isUnlocked)));
        Assert.True(Flags.GetFeatureFlagState(MilestoneFeatureNames.Clubs));
        _app = _app.Restart();
        _ = Flags;
        _app.Play();
        _app.Until(() => Flags.FlagDataReady.Value);
        Assert.True(Flags.GetFeatureFlagState(MilestoneFeatureNames.Clubs));
    }

    [Fact]
    public void Whoever_has_all_his_features_is_shown_them_though_the_back_end_hears_nothing()
    {
        _ = Progress;
        _app.Play();
        _app.Until(() => _unlocked.Count == 1);
        _app = _app.Restart();
        _app.Answers.Answer("set_ftue_flags", _ => (500, ""));
        // A new listener, because the field has already counted the event from before the restart
        // and would end the wait too early.
        var unlocked = new Heard<FeatureMilestoneUpdatedEvent>();
        _ = Progress;
        _app.Play();
        _app.Until(() => unlocked.Count > 0);
        Assert.Contains(MilestoneFeatureNames.Chat, unlocked.Events[0].UnlockedFeatureNames);
    }

    [Fact]
    public void Whoever_starts_without_an_answer_keeps_what_he_has()
    {
        _ = Progress;
        _app.Play();
        _app.Until(() => _counted.Count > 0);
        // Ten moves open Clubs, which is checked again after the restart.
        Move(10);
        // What he got early, too.
        Progress.OverrideUnlockFeature(MilestoneFeatureNames.DoziRodo);
        _app.Until(() => Progress.IsFeatureUnlocked(MilestoneFeatureNames.DoziRodo));
        _app.Run(1);
        _app = _app.Restart();
        _app.Answers.Answer("get_ftue_flags", _ => (503, ""));
        _ = Progress;
        _app.Play();
        _app.Run(1);
        // The flags have not arrived, so what is open below can only rest on what was kept from
        // the earlier run. VadevIdeve shows that missing flags don't simply open everything.
        Assert.False(Flags.FlagDataReady.Value);
        Assert.True(Progress.IsFeatureUnlocked(MilestoneFeatureNames.Clubs));
        Assert.True(Progress.IsFeatureUnlocked(MilestoneFeatureNames.DoziRodo));
        Assert.False(Progress.IsFeatureUnlocked(MilestoneFeatureNames.VadevIdeve));
    }

    [Fact]
    public void An_introduction_counts_at_once_unless_the_back_end_disagrees()
    {
        _ = Flags;
        _app.Play();
        _app.Until(() => Flags.FlagDataReady.Value);
        Assert.True(Set(FtueFlagState.IntroSeen));

        // A request that fails brings back the state from before the call, here IntroSeen.
        _app.Answers.Answer("set_ftue_flags", _ => (500, ""));
        Assert.False(Set(FtueFlagState.FtueComplete));
        Assert.Equal(FtueFlagState.IntroSeen, Flags.GetFlagState(FtueFlagType.DoziRodo));

        // The request succeeds but lists the flag as failed. Then the state named in the answer is
        // taken over, so the flag falls to Granted and not back to IntroSeen.
        _app.Answers.Answer("set_ftue_flags", """{"failed_flags":[{"type":4,"state":1,"code":2}]}""");
        Assert.False(Set(FtueFlagState.FtueComplete));
        Assert.Equal(FtueFlagState.Granted, Flags.GetFlagState(FtueFlagType.DoziRodo));

        bool Set(FtueFlagState state)
        {
            var result = Flags.SetFtueFlagDataWithResult(FtueFlagType.DoziRodo, state);
            // The new state has to be visible while the request is under way. Once the result is
            // complete a refusal may already have undone it, so it is checked only before that.
            if (!result.IsCompleted)
                Assert.Equal(state, Flags.GetFlagState(FtueFlagType.DoziRodo));
            return _app.Wait(result).IsSuccessful;
        }
    }

    /// <summary>
    /// Null when there is no further milestone.
    /// </summary>
    private int? NextMoves => Progress.GetTaxonomyData().NextMilestoneConfig?.Moves;

    /// <summary>
    /// Writes the total straight into the player's stats and dispatches the experiments event to
    /// have the milestones looked at again. It returns the features of the newest milestone event.
    /// The short run comes first so that an event still on its way is in the count before the new
    /// one is awaited.
    /// </summary>
    private IReadOnlyList<MilestoneFeatureNames> Move(int total)
    {
        _app.Run(0.1);
        var before = _unlocked.Count;
        _app.Get<PlayerStatsManager>().GetOrAddStatsModel(_app.Get<LoginManager>().HqxId).Stats.TotalMoves = total;
        GameEventBus.Instance.Dispatch(new ExvoExperimentsFetchedEvent([ExvoOptimizations.FeatureProgression.Name]));
        _app.Until(() => _unlocked.Count > before);
        return _unlocked.Events[^1].UnlockedFeatureNames;
    }
}
