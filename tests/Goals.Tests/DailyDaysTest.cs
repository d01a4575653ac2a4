using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Store;

namespace Lexaloo.Tests.Goals;

/// <summary>Day after day with a bad line, now and then with a restart. Nothing gets lost, and nothing comes twice.</summary>
public sealed class DailyDaysTest : IDisposable
{
    private readonly RecordedLog _expected = new(most: 20);
    private readonly Random _chance = new(7);
    private TestApp _app = new(table =>
        table.AddAllBelowFeatures().AddFeaturesBeside<StoreUIManager>().AddFeaturesBeside<DailyLoginBonusManagerV2>()
    );

    private DailyChallengeManager Challenge => _app.Get<DailyChallengeManager>();

    private DailyLoginBonusManagerV2 Week => _app.Get<DailyLoginBonusManagerV2>();

    public void Dispose()
    {
        _app.Dispose();
        _expected.Dispose();
    }

    [Fact]
    public void Ten_days() => Live(10);

    [Fact(Explicit = true)]
    public void A_thousand_days() => Live(1000);

    private void Live(int days)
    {
        Begin();
        for (var day = 1; day <= days; day++)
        {
            _app.Answers.Lost = request =>
                request.RequestId is "post_daily_challenges_move" or "post_daily_login_calendar_rewards"
                    ? (Loss)_chance.Next(3)
                    : Loss.Nothing;
            var points = 0;
            for (var words = _chance.Next(9); words > 0; words--)
            {
                points += Play();
                if (_chance.Next(10) == 0)
                    Restart();
            }
            for (var taps = 0; taps < 3; taps++)
                Take();
            _app.Answers.Lost = null;
            Take();
            // As soon as the line is back.
            _ = Challenge.SendNow();
            _app.Until(() => !Challenge.HasSomethingToSend);
            var today = Challenge.CurrentChallenge!.StartedAtTimestamp;
            Assert.Equal((day, points), (day, Count($"select sum(points) from daily_words where day = {today}")));
            Assert.Equal((day, points), (day, Challenge.Points));
            Assert.Equal(1, Count($"select count(*) from login_gifts where day = {today}"));
            Assert.Equal(
                points >= Challenge.TargetPoints ? 1 : 0,
                Count(
                    $"select count(*) from claimables where package like 'lxo3_mystery_box_daily%' and not is_claimed"
                )
            );
            _app.Backend.Do(static call => call.Data.Run($"update claimables set is_claimed = 1"));
            var old = Challenge.NextGame?.BoardId;
            _app.Clock.Advance(TimeSpan.FromDays(1));
            _app.Run(1);
            // The player comes back each day.
            GameEventBus.Instance.Dispatch(new WarmLaunchedEvent());
            _app.Until(() =>
                Challenge.FreeBoardsRemaining.Value == 10
                && Challenge.NextGame!.BoardId != old
                && !Week.IsTodaysRewardClaimed
            );
        }
    }

    private void Begin()
    {
        _ = (Challenge, Week, _app.Get<EconomyManager>());
        _app.Play();
        _app.Until(() => Challenge.NextGame is not null && Week.DailyLoginRewardModels.Count > 0);
    }

    private void Restart()
    {
        var lost = _app.Answers.Lost;
        // What a manager keeps is written after a while.
        _app.Run(6);
        _app = _app.Restart();
        Begin();
        _app.Answers.Lost = lost;
    }

    private void Take()
    {
        var claim = Week.ClaimDailyLoginBonusCalendar();
        _app.Until(() => claim.IsCompleted);
    }

    private int Play()
    {
        var game = Challenge.NextGame!.GameModel;
        var simulation = _app.Wait(_app.Get<GameboardManager>().PreloadGame(game, showErrorDialogs: false))!;
        var move = new Bot().PlayTurn(simulation, game.LocalPlayer!.HqxId, new Random(1));
        _app.Get<MovesManager>().CommitNormalMove(move, simulation, sendGameOverMove: false);
        return move.Points;
    }

    private int Count(FormattableString query)
    {
        var found = 0L;
        _app.Backend.Do(call => found = call.Data.Number(query) ?? 0);
        return (int)found;
    }
}
