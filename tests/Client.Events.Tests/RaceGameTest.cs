using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Common.Tasks;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

/// <summary>A guest wins the first race by the words of a game.</summary>
public sealed class RaceGameTest : IDisposable
{
    private readonly TestGame _game = new(
        TestContent.With(("lxo3_dozi_rodo", "opt_in_reward", "race_coins_10")),
        new DateTimeOffset(2026, 3, 16, 12, 0, 0, TimeSpan.Zero)
    );

    private int _steps;

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Good_words_win_the_race_and_its_box()
    {
        StartRace();
        var game = BeginGame();
        while (Root.DoziRodoManager.CurrentRaceStatus == RaceStatus.InProgress)
        {
            var before = _steps;
            Assert.NotNull(_game.PlayWord(game, SeeMark));
            if (_steps > before)
                _game.Until(() =>
                    _game.Stage.HasText(_steps < 4 ? "A step ahead!" : "At the finish!")
                    && _game.Stage.HasText($"{_steps} / 4")
                );
            _game.Until(() => KnowsRace(() => Root.DoziRodoManager.Steps == _steps));
        }
        Assert.Equal((4, 1), (Root.DoziRodoManager.Steps, Root.DoziRodoManager.Position));
        GoHome();
        _game.Stage.TakeSounds();
        _game.Until(() => _game.Stage.HasText("You’re first!") && Root.DoziRodoManager.UnclaimedBox is not null);
        Assert.Contains("sounds/game-won", _game.Stage.TakeSounds());
        // The last step may be celebrated above it.
        _game.Tap("RaceScreen/Back");
        // Who doesn't want it now isn't held up again.
        _game.Tap("EventsHomeTab");
        _game.Tap("GamesHomeTab");
        _game.Settle();
        Assert.False(_game.Stage.HasText("You’re first!"));
        _game.Tap("EventsHomeTab");
        Assert.Equal("You won! Your box is waiting.", _game.Stage.Text("RaceCard/News"));
        _game.Tap("RaceCard");
        _game.Tap("RaceScreen/Prize");
        _game.Until(() => _game.Stage.HasText("It may contain"));
        _game.Tap("BoxInfo/Done");
        _game.Tap("RaceScreen/Go");
        _game.Until(() => _game.Stage.HasText("You won the word race!"));
        _game.Until(() => Root.DoziRodoManager.UnclaimedBox is null);
        _game.CloseRewards();
        _game.Tap("RaceScreen/Back");
        _game.Until(() => _game.Stage.HasText("Five at the start, one box at the finish"));
    }

    [Fact]
    public void Who_wins_is_told_of_his_badge_only_after_he_has_seen_the_end_of_the_race()
    {
        StartRace();
        var game = BeginGame();
        var self = Root.LoginManager.HqxId.Value;
        _game.Backend.Do(call =>
            call.Data.Run($"update racers set steps = {$"{call.Unix} {call.Unix} {call.Unix}"} where player = {self}")
        );
        _game.AwaitTurn(game);
        Assert.True(BoardPlay.LayWord(points: 15));
        _game.Tap("Tools/Play");
        _game.Until(() => KnowsRace(static () => Root.DoziRodoManager.HasNewResult));
        var (hasSeenEnd, isToldEarly) = (false, false);
        _game.Stage.Passed += () =>
        {
            hasSeenEnd |= _game.Stage.HasText("You’re first!");
            isToldEarly |= !hasSeenEnd && _game.Stage.HasText("First home");
        };
        // He thinks about his next word.
        _game.Stage.Run(15);
        GoHome();
        _game.Until(() => hasSeenEnd);
        _game.Until(() => _game.Stage.HasText("First home"));
        Assert.False(isToldEarly);
    }

    /// <summary>Nothing else leads to it.</summary>
    [Fact]
    public void A_box_from_an_earlier_event_opens_among_the_games_while_new_races_run()
    {
        _game.OpenEvents();
        _game.Until(static () => Root.DoziRodoManager.IsChallengeActive);
        var player = Root.UserManager.CurrentUserId;
        _game.Backend.Do(call =>
            call.Feature<Wallet>()
                .AddClaimable(
                    call,
                    player,
                    "race_box_1",
                    "race 0",
                    new() { ClaimType = new(ClaimType.DoziRodoChallenge), ChallengeId = 1 }
                )
        );
        _ = Root.EconomyManager.FetchCurrentUserInventory();
        _game.Until(static () => Root.DoziRodoManager.LeftBox is not null);
        _game.Until(() => _game.Stage.Text("RaceCard/News") == "Just for starting: 10 coins");
        GoToGames();
        _game.CloseRewards();
        _game.Until(static () => Root.DoziRodoManager.LeftBox is null);
    }

    /// <summary>There is no step to wait for until he is at the race again.</summary>
    [Fact]
    public void Good_words_hold_nobody_up_once_another_was_first()
    {
        StartRace();
        var game = BeginGame();
        EndRace();
        // Some are cheered at.
        var quickest = TimeSpan.MaxValue;
        for (var word = 0; word < 5; word++)
        {
            _game.AwaitTurn(game);
            Assert.True(BoardPlay.LayWord(points: 15));
            Assert.True(BoardPlay.Board.GetStagedMoveScore() >= 10);
            _game.Tap("Tools/Play");
            _game.Until(static () => State == GameboardUIState.AnimatingMove);
            var begin = _game.Clock.GetUtcNow();
            _game.Until(static () => State != GameboardUIState.AnimatingMove);
            quickest = TimeSpan.FromTicks(Math.Min((_game.Clock.GetUtcNow() - begin).Ticks, quickest.Ticks));
        }
        Assert.InRange(quickest.TotalSeconds, 0, 2);
        Assert.Equal(RaceStatus.RaceEnded, Root.DoziRodoManager.CurrentRaceStatus);
    }

    [Fact]
    public void Whoever_has_seen_that_another_was_first_can_race_again()
    {
        StartRace();
        LoseRace(static () => { });
        _game.Back();
        _game.Until(() => _game.Stage.HasText("Five at the start, one box at the finish"));
    }

    [Fact]
    public void Who_comes_home_sees_the_winner_run_once_and_then_reads_who_it_is()
    {
        StartRace();
        _game.Back();
        _game.Backend.Do(static call =>
            call.Data.Run($"update racers set steps = {string.Join(' ', Enumerable.Repeat(call.Unix, 4))}")
        );
        var run = new List<(float Way, bool IsTold)>();
        _game.Stage.Passed += () =>
        {
            if (_game.Stage.Has("RaceLane_01/Way"))
                run.Add((_game.Stage.Find("RaceLane_01/Way").Box!.SizeDelta.X, _game.Stage.HasText("Race again")));
        };
        SlowLine.Steady = 1;
        LoseRace(GoToGames);
        // Who races along is asked for once more.
        _game.Stage.Run(5);
        Assert.Equal(run.Select(static frame => frame.Way).Order(), run.Select(static frame => frame.Way));
        Assert.NotEqual(run[0].Way, run[^1].Way);
        Assert.All(run, frame => Assert.True(!frame.IsTold || frame.Way == run[^1].Way));
    }

    [Fact]
    public void A_result_that_the_player_has_seen_does_not_come_again_though_the_game_is_killed_then()
    {
        StartRace();
        _game.Back();
        LoseRace(GoToGames);
        _game.Stage.Run(1);
        _game.Kill(static _ => true);

        _game.Open();
        _game.UntilHome();
        _game.Until(static () => Root.DoziRodoManager.CurrentRaceStatus == RaceStatus.RaceEnded);
        GoToGames();
        _game.Settle();
        Assert.False(_game.Stage.HasText("Race again"));
    }

    /// <summary>They tell nobody of their steps.</summary>
    [Fact]
    public void Whom_the_others_have_passed_reads_his_new_place_among_the_events()
    {
        StartRace();
        _game.Back();
        // What the screen has fetched when it opened counts as fresh for some seconds.
        _game.Stage.Run(6);
        // The partners make their moves beforehand, aside, and their own steps would take the place of these.
        var haveMoved = false;
        _game.UntilStill(() =>
        {
            _game.Backend.Do(call =>
                haveMoved = call.Data.Number($"select 1 from racers where steps != ''") is not null
            );
            return haveMoved;
        });
        var self = Root.LoginManager.HqxId.Value;
        _game.Backend.Do(call =>
            call.Data.Run($"update racers set steps = {$"{call.Unix} {call.Unix} {call.Unix}"} where player != {self}")
        );
        GoToGames();
        _game.Tap("EventsHomeTab");
        _game.Until(() => _game.Stage.HasText("Number 5 · 0 of 4 steps"));
    }

    /// <summary>Past his box. The last step's celebration or a hint may take the key first.</summary>
    private void GoHome() =>
        _game.Until(() =>
        {
            if (Root.NavigationManager is { IsNavigating.Value: false, IsOnGameboardRoute: true })
                _game.Back();
            return !Root.NavigationManager.IsOnGameboardRoute;
        });

    /// <summary>What comes by itself comes there.</summary>
    private void GoToGames()
    {
        _game.Tap("EventsHomeTab");
        _game.Tap("GamesHomeTab");
    }

    private static bool KnowsRace(Func<bool> isSo)
    {
        Root.DoziRodoManager.FetchLeaderboard().DoNotAwait(Log<RaceGameTest>.Instance);
        return isSo();
    }

    private static GameboardUIState? State => GameboardViewModel.LastActiveGameboard?.CurrentState;

    private GameModel BeginGame()
    {
        Root.DialogManager.CloseAllEligibleDialogs(true);
        var partner = Root.OpenPracticePartnersManager.NextBotUser!.HqxId;
        Root.GameUIManager.StartCreateGameFlow(partner, GameCreateType.Discover).DoNotAwait(Log<RaceGameTest>.Instance);
        _game.Until(() => Root.GameboardManager.GameboardState?.Simulation.Game is GameModel);
        return (GameModel)BoardPlay.Board.Simulation.Game;
    }

    private void LoseRace(Action before)
    {
        EndRace();
        before();
        _game.Until(() => _game.Stage.HasText("Race again"));
    }

    private void EndRace()
    {
        _game.Backend.Do(static call =>
            call.Data.Run($"update races set winner = (select min(player) from racers where race = id)")
        );
        // What the screen has fetched when it opened counts as fresh for some seconds.
        _game.Until(() => KnowsRace(() => Root.DoziRodoManager.CurrentRaceStatus == RaceStatus.RaceEnded));
    }

    private void StartRace()
    {
        _game.OpenEvents();
        _game.Until(() => _game.Stage.HasText("Just for starting: 10 coins"));
        _game.Tap("RaceCard_01");
        _game.Until(() => Root.EconomyManager.CoinBalance > 0);
        var coins = Root.EconomyManager.CoinBalance;
        _game.TapText("On your marks!");
        _game.TapText("Got it");
        // For joining.
        _game.Until(() => _game.Stage.HasText("All yours"));
        _game.Stage.Run(2);
        _game.Tap("Buttons/Continue");
        _game.Until(() => Root.EconomyManager.CoinBalance == coins + 10);
        _game.Until(() => Root.DoziRodoManager.CurrentRaceStatus == RaceStatus.InProgress);
    }

    /// <summary>Before a word is played it tells whether it will be a step.</summary>
    private void SeeMark()
    {
        var isStep = BoardPlay.Board.GetStagedMoveScore() >= 10;
        _game.Until(() => _game.Stage.Has(isStep ? "WordMark/Step" : "WordMark/Yes"));
        Assert.False(_game.Stage.Has(isStep ? "WordMark/Yes" : "WordMark/Step"));
        _steps += isStep ? 1 : 0;
    }
}
