/*
 * Plays through the conditions under which the review prompt may appear, inside a whole test app.
 * The constructor builds the app with a native dialog that only counts its calls, and Start waits
 * until the experiment's settings have arrived. The test then sends moves over the global event
 * bus and shifts the app's clock between questions. A restart replaces _app but keeps _store, so
 * the count of native dialogs spans both runs.
 */
using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Simulation.Moves;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Ui;

public sealed class RateMeManagerTest : IDisposable
{
    private readonly Store _store = new();
    private TestApp _app;
    private HqxId _player;

    public RateMeManagerTest()
    {
        _app = new TestApp(table => table.AddAllBelowFeatures().AddReviews(_store));
        Start();
    }

    private RateMeManager Reviews => _app.Get<RateMeManager>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void A_player_is_asked_after_a_good_move_and_seldom()
    {
        // Each differs in one thing from the move that follows: it is one point short of the 50 in
        // the settings, belongs to another player, or has the id 0.
        Play(points: 49);
        Play(points: 50, of: new HqxId(99));
        Play(points: 50, id: 0);
        Assert.False(Reviews.ShouldShowDialog());
        Play(points: 50);
        // The first start doesn't count as much as two.
        Assert.False(Reviews.ShouldShowDialog());
        _app.Run(6);
        // The restart hands back another app, so Start has to answer its requests again. No move
        // is played after it, so the one from the first run still meets min_moves_per_version.
        _app = _app.Restart();
        Start();
        Assert.True(Reviews.ShouldShowDialog());

        Ask("Rate it");
        Assert.Equal(1, _store.Asked);
        Play(points: 80);
        Assert.False(Reviews.ShouldShowDialog());
        // Even 80 points don't help right after a question; exactly the three days of
        // cooldown_days do.
        _app.Skip(TimeSpan.FromDays(3));
        Assert.True(Reviews.ShouldShowDialog());
        _app.IsOnline.Value = false;
        Assert.False(Reviews.ShouldShowDialog());
        _app.IsOnline.Value = true;

        Ask("Not now");
        Assert.Equal(1, _store.Asked);
        // Two questions reach max_dialogs_per_version, so neither the days nor a good move bring a
        // third.
        _app.Skip(TimeSpan.FromDays(3));
        Play(points: 80);
        Assert.False(Reviews.ShouldShowDialog());
    }

    private void Start()
    {
        // Else other services would be asked for the experiments.
        _app.Answers.Answer("get_jumps_config", """{"UseOptimizationServiceEXVO":false}""");
        _app.Answers.Answer(
            "post_assignments",
            """
            {"data":[{"experiment":"lxo3_rn_rate_me","variant":"on","variables":{
              "enabled":"true","max_dialogs_per_version":"2","min_sessions_per_version":"2","min_moves_per_version":"1",
              "cooldown_days":"3","min_app_version":"7","surfacing_moment":"move_score","surfacing_moment_score_points":"50"
            }}]}
            """
        );
        _ = Reviews;
        _player = _app.Play();
        var experiments = _app.Get<ExvoManager>();
        _app.Until(() => experiments.CurrentState.Value == ExvoManager.State.NetworkDataAvailable);
        _app.Until(() => Reviews.IsInitialized.Value && _app.Get<UserManager>().CurrentUser is not null);
    }

    private void Ask(string answer)
    {
        // The answer can be tapped only once its text is on the stage.
        Reviews.ShowDialog();
        _app.Until(() => _app.Stage.HasText(answer));
        _app.Run(0.5);
        _app.Stage.Tap(text: answer);
        _app.Run(0.5);
    }

    /// <summary>
    /// Without a user the move belongs to the current player.
    /// </summary>
    private void Play(int points, HqxId? of = null, long id = 1) =>
        GameEventBus.Instance.Dispatch(
            new PostHqxMovesEvent(
                new MoveCreateResponse
                {
                    Move = new MoveData
                    {
                        Id = id,
                        UserId = of ?? _player,
                        Points = points,
                    },
                }
            )
        );

    private sealed class Store : RequestReviewBase
    {
        public int Asked { get; private set; }

        public override Task<bool> ShowRateMeNativeDialog()
        {
            Asked++;
            return Task.FromResult(true);
        }
    }
}
