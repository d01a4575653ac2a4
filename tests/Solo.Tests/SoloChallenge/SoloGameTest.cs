using Brisko.Plenk.Services.Common;
using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Solo;

namespace Lexaloo.Tests.Solo;

/// <summary>Games that are played without a board.</summary>
public sealed class SoloGameTest : IDisposable
{
    private SoloPlayer _player = new();

    public void Dispose() => _player.Dispose();

    [Fact]
    public void The_opponent_begins_and_answers_and_who_beats_him_meets_the_next()
    {
        _player.Beat(0);
        _player.Beat(1);
        Assert.Equal(1, _player.Ladder.LatestCompletedGoalIndex);
    }

    [Fact]
    public void After_one_more_move_was_bought_the_opponent_passes()
    {
        var (app, solo, game) = (_player.App, _player.Solo, _player.Begin(0));
        for (var move = 0; move < 5; move++)
            _player.Answer(game, passes: true);
        Assert.True(game.IsWaitingForDesperateBuyDecision);
        Assert.Equal(0, SoloChallengeManager.GetLocalPlayerMovesLeft(game));
        Assert.Equal(
            Verdict.Taken,
            app.Wait(solo.AcceptDesperateBuy(game, DesperateBuyUseType.Regular, solo.DesperateBuyCost))
        );
        app.Until(() => game is { IsLocalPlayersTurn: true, LastMove.Id: > 0 });
        Assert.Equal(("Pass", 1), ($"{game.LastMoveType}", SoloChallengeManager.GetLocalPlayerMovesLeft(game)));
        Assert.False(game.IsGameOver);
    }

    [Fact]
    public void A_game_that_waits_for_an_answer_to_the_offer_can_be_opened_from_the_list()
    {
        var (app, game) = (_player.App, _player.Begin(0));
        for (var move = 0; move < 5; move++)
            _player.Answer(game, passes: true);
        app.Stage.Show("solo/GamesSection", cell =>
            cell.Get<SoloChallengeGameListCellViewModel>()!.Initialize(game, 0, new LadderScreenSamples.Games())
        );
        app.Run(0.1);
        Assert.True(app.Stage.Has("Turn/Play"));
    }

    /// <summary>It goes with its event, however far he is ahead.</summary>
    [Fact]
    public void On_its_last_day_a_game_says_how_long_it_can_still_be_played()
    {
        var (app, game) = (_player.App, _player.Begin(0));
        _player.Answer(game, passes: true);
        app.Stage.Show("solo/GamesSection", cell =>
            cell.Get<SoloChallengeGameListCellViewModel>()!.Initialize(game, 0, new LadderScreenSamples.Games())
        );
        app.Run(0.1);
        Assert.True(app.Stage.HasText("Moves left: 4"), app.Stage.Describe());
        app.Skip(
            TimeSpan.FromSeconds(_player.Sequence.SequenceChallengeModel.TimeLeftSeconds) - TimeSpan.FromHours(5.5)
        );
        app.Run(0.1);
        Assert.True(app.Stage.HasText("5 hours left to move"), app.Stage.Describe());
    }

    [Fact]
    public void A_scene_pays_for_one_more_move_once()
    {
        using var expected = new RecordedLog();
        var (app, solo, game) = (_player.App, _player.Solo, _player.Begin(0));
        for (var move = 0; move < 5; move++)
            _player.Answer(game, passes: true);
        Assert.Equal(
            Verdict.Refused,
            app.Wait(solo.AcceptDesperateBuy(game, DesperateBuyUseType.WatchToEarn, cost: 0))
        );

        Watch();
        Assert.Equal(Verdict.Taken, app.Wait(solo.AcceptDesperateBuy(game, DesperateBuyUseType.WatchToEarn, cost: 0)));
        app.Until(() => game is { IsLocalPlayersTurn: true, LastMove.Id: > 0 });
        _player.Answer(game, passes: true);
        Assert.Equal(
            Verdict.Refused,
            app.Wait(solo.AcceptDesperateBuy(game, DesperateBuyUseType.WatchToEarn, cost: 0))
        );
        // One a day, whatever else was watched.
        Watch();
        Assert.Equal(
            Verdict.Refused,
            app.Wait(solo.AcceptDesperateBuy(game, DesperateBuyUseType.WatchToEarn, cost: 0))
        );

        void Watch() =>
            app.Backend.Do(call =>
                call.Data.Run(
                    $"""
                    insert into seen_scenes values (
                        {Guid.NewGuid().ToString()}, {app.Get<UserManager>().CurrentUserId.Value},
                        'SoloChallengeDesperateBuy', {call.Unix}, 0
                    )
                    """
                )
            );
    }

    [Fact]
    public void Scenes_pay_for_moves_only_against_whom_one_has_lost_and_not_too_often()
    {
        Assert.True(IsOffered());
        _player.Dispose();
        const string limits = """
            {"w2e_db_feature_enabled": true, "w2e_db_lost_matches_count": 1, "w2e_db_last_coin_purchase": 1,
                "w2e_db_max_per_bot": 2, "w2e_db_daily_limit": 1}
            """;
        _player = new(TestContent.With(("lxo3_sochal_improvements_ms2", "w2e_desperate_buy", limits)));
        var (app, solo) = (_player.App, _player.Solo);
        Assert.False(IsOffered());
        var game = LoseUntilOffer();
        Refuse();
        Assert.True(IsOffered());

        game = LoseUntilOffer();
        Assert.Equal(
            Verdict.Taken,
            app.Wait(solo.AcceptDesperateBuy(game, DesperateBuyUseType.Regular, solo.DesperateBuyCost))
        );
        Assert.False(IsOffered());
        _player.Answer(game, passes: true);
        Refuse();
        app.Skip(TimeSpan.FromDays(1));
        Assert.True(IsOffered());

        game = LoseUntilOffer();
        var player = app.Get<UserManager>().CurrentUserId.Value;
        app.Backend.Do(call =>
            call.Data.Run(
                $"insert into seen_scenes values ('seen', {player}, 'SoloChallengeDesperateBuy', {call.Unix}, 0)"
            )
        );
        Assert.Equal(Verdict.Taken, app.Wait(solo.AcceptDesperateBuy(game, DesperateBuyUseType.WatchToEarn, cost: 0)));
        Assert.False(IsOffered());
        app.Skip(TimeSpan.FromDays(1));
        Assert.True(IsOffered());
        _player.Sequence.SequenceChallengeModel.W2eDesperateBuyConfig!.W2eDesperateBuyLimitPerGoal = 1;
        Assert.False(CanShow());

        GameModel LoseUntilOffer()
        {
            var lost = _player.Begin(0);
            for (var move = 0; move < 5; move++)
                _player.Answer(lost, passes: true);
            return lost;
        }

        void Refuse()
        {
            Assert.Equal(Verdict.Taken, app.Wait(solo.RejectDesperateBuy(game)));
            app.Until(() => game.IsGameOver);
        }

        // As a device does on which nothing was bought.
        bool IsOffered()
        {
            _player.Fetch();
            return CanShow();
        }

        bool CanShow() => SoloChallengeManager.CanShowW2EDesperateBuy(_player.Sequence, _player.Ladder.Goals[0]);
    }

    [Fact]
    public void The_larger_season_pass_pays_for_one_more_move_and_then_takes_its_time()
    {
        using var expected = new RecordedLog();
        var (app, solo, game) = (_player.App, _player.Solo, _player.Begin(0));
        var pass = app.Get<RewardsPassUIManager>();
        for (var move = 0; move < 5; move++)
            _player.Answer(game, passes: true);
        Assert.Equal(
            Verdict.Refused,
            app.Wait(solo.AcceptDesperateBuy(game, DesperateBuyUseType.RewardsPassPlus, cost: 0))
        );

        var player = app.Get<UserManager>().CurrentUserId.Value;
        var season = app.Get<RewardsPassManager>().CurrentRewardsPassDooberChallenge!.StartedAtTimestamp;
        app.Backend.Do(call =>
            call.Data.Run($"insert into season_passes (player, season, is_plus) values ({player}, {season}, 1)")
        );
        Refresh();
        Assert.Equal(1, pass.FreeSoloChallengeDesperateBuyCount);
        Assert.Equal(
            Verdict.Taken,
            app.Wait(solo.AcceptDesperateBuy(game, DesperateBuyUseType.RewardsPassPlus, cost: 0))
        );
        Refresh();
        Assert.Equal(0, pass.FreeSoloChallengeDesperateBuyCount);
        Assert.InRange(pass.TimeRemainingForFreeSoloChallengeDesperateBuy, 86000, 86403);

        void Refresh()
        {
            var asked = pass.RefreshFreeSoloChallengeDesperateBuy();
            app.Until(() => asked.IsCompleted);
        }
    }

    [Fact]
    public void A_game_that_began_without_its_ladders_tiles_gets_them()
    {
        // A login doesn't last for so many days, and what fails then is asked again.
        using var expected = new RecordedLog();
        var (app, solo, games) = (_player.App, _player.Solo, _player.Games);
        SoloChallengeSequence? weekend;
        while ((weekend = solo.ActiveFlashSoloChallenges.FirstOrDefault(HasTiles)) is null)
        {
            app.Skip(TimeSpan.FromDays(1));
            app.Run(1);
            _player.Fetch();
        }
        var game = app.Wait(_player.Screens.CreateGame(0, weekend.SoloChallenges[0], showGameboard: false))!;
        Assert.Equal(1, CountBags());
        app.Backend.Do(call =>
        {
            var store = call.Feature<GameStore>();
            var stored = store.Find(call, game.Id!.Value)!;
            stored.Data.ExtraRules!.RemoveAll(static rule => rule.OverrideTileBagRule is not null);
            store.Save(call, stored);
        });
        Assert.True(app.Wait(games.ResyncGame(game.Id!.Value)));
        Assert.Equal(0, CountBags());
        _player.Fetch();
        app.Until(() => CountBags() == 1);

        static bool HasTiles(SoloChallengeSequence sequence) =>
            sequence.SequenceChallengeModel.TileBags is { Count: > 0 };

        int CountBags() =>
            games
                .GetGame(game.Id!.Value)!
                .GameData.ExtraRules!.Count(static rule => rule.OverrideTileBagRule is not null);
    }

    [Fact]
    public void A_game_has_begun_though_the_answer_got_lost()
    {
        using var expected = new RecordedLog();
        _player.App.Answers.Lost = static request => request.RequestId == "post_games" ? Loss.Answer : Loss.Nothing;
        Assert.Same(_player.Begin(0), _player.Games.AllGames.Single(static game => game.IsSoloSeries));
    }

    [Fact]
    public void Who_cant_have_a_game_learns_that()
    {
        using var expected = new RecordedLog();
        Assert.Null(_player.App.Wait(_player.Screens.CreateGame(3, _player.Ladder, showGameboard: false)));
        _player.Begin(0);
        Assert.Null(_player.App.Wait(_player.Screens.CreateGame(1, _player.Ladder, showGameboard: false)));
    }

    /// <summary>The list may still offer it in the moment in which it has begun by itself.</summary>
    [Fact]
    public void Who_wants_a_game_that_has_just_begun_gets_to_it()
    {
        _player.Begin(0);
        var game = _player.App.Wait(_player.Screens.CreateGame(0, _player.Ladder, showGameboard: false));
        Assert.Equal(_player.App.Get<GamesManager>().ActiveGames.Single(), game);
    }
}
