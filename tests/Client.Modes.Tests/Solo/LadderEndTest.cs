using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Common.Time;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Solo;

namespace Lexaloo.Tests;

/// <summary>Time runs out while a player reads how a game ended.</summary>
public sealed class LadderEndTest : IDisposable
{
    // What comes after the end is refused.
    private readonly RecordedLog _expected = new();
    private readonly TestGame _game = new(time: new DateTimeOffset(2026, 3, 17, 12, 0, 0, TimeSpan.Zero));

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose()
    {
        _game.Dispose();
        _expected.Dispose();
    }

    [Theory]
    [InlineData("Next")]
    [InlineData("ToLadder")]
    public void Whoever_wants_to_play_on_hears_that_the_solo_ladder_is_over(string button)
    {
        var end = EnterSoloGame();
        GiveUp();
        End(end, $"Result/Screen/Panel/{button}");
    }

    [Fact]
    public void Whoever_thinks_about_his_move_when_the_solo_ladder_ends_hears_that_it_is_over()
    {
        var end = EnterSoloGame();
        _game.Until(static () => BoardPlay.IsIdle);
        _game.GoTo(DateTimeOffset.FromUnixTimeSeconds(end + 1));
        _game.Until(() => _game.Stage.HasText("Time is up"));
        _game.TapText("OK");
        _game.Until(() => _game.Stage.CanTap("GamesPanel/NewGame"));
    }

    [Fact]
    public void Whoever_follows_a_link_to_a_game_of_a_solo_ladder_that_is_over_reads_that_and_not_who_plays()
    {
        Begin();
        _game.Until(() => Root.GamesManager.ActiveGames.Any(static game => game.IsSoloSeries));
        var game = Root.GamesManager.ActiveGames.First(static game => game.IsSoloSeries);
        var end = Root.SoloChallengeManager.EarliestActiveMiniLaddersSequence!.SequenceChallengeModel.EndedAtTimestamp;
        _game.GoTo(DateTimeOffset.FromUnixTimeSeconds(end + 1));
        var shows = _game.Stage.CountShows("StartOfGame");
        Root.DeepLinkManager.HandleLink($"?lx_action=game&lx_game_id={game.Id}");
        _game.Until(() => _game.Stage.HasText("Time is up"));
        Assert.Equal(0, shows());
    }

    /// <summary>Both end in the same moment.</summary>
    [Fact]
    public void Whoever_plays_on_the_weekends_ladder_when_it_ends_reads_of_that_and_not_of_a_run_on_the_other()
    {
        Begin();
        _game.GoTo(new DateTimeOffset(2026, 3, 22, 12, 0, 0, TimeSpan.Zero));
        PayForRun();
        _game.Open();
        _game.UntilHome();
        _game.Until(static () => Root.SoloChallengeManager.ActiveFlashSoloChallenges.Any());
        var weekend = Root.SoloChallengeManager.ActiveFlashSoloChallenges.Single();
        _ = Root.SoloChallengeUIManager.PlayNext(weekend, "test");
        _game.Until(static () => BoardPlay.IsIdle);
        _game.GoTo(DateTimeOffset.FromUnixTimeSeconds(weekend.SequenceChallengeModel.EndedAtTimestamp + 1));
        _game.Until(() => _game.Stage.HasText("Time is up"));
        Assert.True(_game.Stage.HasText("This event is over. “Events” shows what’s on now."));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_looks_at_a_ladder_when_it_ends_hears_that_it_is_over(bool isOfSecondWeek)
    {
        Begin();
        var end = isOfSecondWeek
            ? Root.LegendaryLadderManager.ChallengeEndedAtTimestamp
            : Root.SoloChallengeManager.EarliestActiveMiniLaddersSequence!.SequenceChallengeModel.EndedAtTimestamp;
        _game.GoTo(DateTimeOffset.FromUnixTimeSeconds(end - 600));
        if (isOfSecondWeek)
            Root.LegendaryLadderUIManager.GoToLadder();
        else
            Root.SoloChallengeUIManager.NavigateToEarliestLadderScreen();
        _game.TapText("Got it");
        _game.GoTo(DateTimeOffset.FromUnixTimeSeconds(end - 30));
        _game.Until(() => _game.Stage.HasText("Time is up"));
        _game.TapText("OK");
        _game.Until(() => _game.Stage.CanTap("GamesPanel/NewGame"));
        Assert.False(_game.Stage.Has("Ladder/Screen"));
    }

    [Fact]
    public void Whoever_wants_another_run_hears_that_the_ladder_is_over()
    {
        Begin();
        _game.PlayOnLadder();
        _game.Until(() => _game.Stage.HasText("Take it"));
        _game.Tap("Card1");
        _game.TapText("Take it");
        GiveUp();
        End(Root.LegendaryLadderManager.ChallengeEndedAtTimestamp, "RunStats/Again");
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void Whoever_picks_a_power_when_the_ladder_ends_hears_that_it_is_over_and_has_his_coins_back(
        bool hasPaid,
        bool sleepsOverEnd
    )
    {
        Begin();
        var ladder = Root.LegendaryLadderManager;
        _game.Until(static () => Root.EconomyManager.CoinBalance > 0);
        var coins = Root.EconomyManager.CoinBalance;
        if (hasPaid)
            PayForRun();
        else
            _game.PlayOnLadder();
        _game.Until(() => _game.Stage.HasText("Take it"));
        _game.Until(() => Root.EconomyManager.CoinBalance == (hasPaid ? coins - 20 : coins));
        var end = DateTimeOffset.FromUnixTimeSeconds(ladder.ChallengeEndedAtTimestamp + 1);
        if (sleepsOverEnd)
            _game.Sleep(end.AddHours(1) - _game.Clock.GetUtcNow());
        else
            _game.GoTo(end);
        _game.Until(() => _game.Stage.HasText("Time is up"));
        _game.Until(() => !_game.Stage.HasText("Take it"));
        Assert.Equal(
            hasPaid,
            _game.Stage.HasText("This event ended before you could play. You get your 20 coins back.")
        );
        _game.TapText("OK");
        _game.Until(() => _game.Stage.CanTap("GamesPanel/NewGame"));
        if (!sleepsOverEnd)
            _game.GoTo(end.AddMinutes(2));
        _game.Until(() => Root.EconomyManager.CoinBalance == coins);
    }

    [Fact]
    public void Whoever_had_moves_left_when_the_ladder_ended_reads_how_his_game_did()
    {
        Begin();
        _game.PlayOnLadder();
        _game.Until(() => _game.Stage.HasText("Take it"));
        _game.Tap("Card1");
        _game.TapText("Take it");
        _game.Until(static () => BoardPlay.IsIdle && BoardPlay.Board.Simulation.IsLocalPlayersTurn);
        var game = (GameModel)BoardPlay.Board.Simulation.Game;
        var points = _game.PlayWord(game)!.Points;
        var (opponent, end) = (
            Root.GameUIManager.NameOpponent(game),
            Root.LegendaryLadderManager.ChallengeEndedAtTimestamp
        );
        _game.Close();
        _game.Clock.Jump(DateTimeOffset.FromUnixTimeSeconds(end).AddDays(40) - _game.Clock.GetUtcNow());
        _game.Open();
        _game.Until(() => _game.Stage.Has("GamesHomeTab"));
        _game.Until(() => Root.InboxScreenUIManager.SortedMessages.Any(static one => one.Id.StartsWith("timed_out_")));
        var told = Root.InboxScreenUIManager.SortedMessages.First(static one => one.Id.StartsWith("timed_out_"));
        Assert.Equal($"The ladder with {opponent} has closed", told.Title);
        Assert.Contains($" {points}–", told.Message, StringComparison.Ordinal);
        // Though he comes weeks later.
        Assert.InRange(told.Data.StartTimestamp / 1000, end, end + 8 * TimeUtils.DayInSeconds);
    }

    private void Begin()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() =>
            Root.AllManagersInitialized.Value
            && Root.SoloChallengeManager.EarliestActiveMiniLaddersSequence is not null
            && Root.LegendaryLadderManager.IsChallengeActive
        );
        _game.UntilHome();
    }

    private void PayForRun()
    {
        UseFreeRuns();
        Root.LegendaryLadderUIManager.GoToLadder();
        _game.TapText("Got it");
        _game.Tap("PaidRun");
        _game.Until(() => _game.Stage.HasText("Take it"));
    }

    private void UseFreeRuns()
    {
        var (player, ladder) = (Root.UserManager.CurrentUserId, Root.LegendaryLadderManager);
        _game.Backend.Do(call =>
        {
            for (var run = 0; run < 3; run++)
                call.Data.Run(
                    $"insert into ladder_runs (player, event, is_over) values ({player.Value}, {ladder.ChallengeId}, 1)"
                );
        });
        _ = ladder.FetchChallengeForUpdate();
    }

    /// <returns>When its ladder ends.</returns>
    private long EnterSoloGame()
    {
        Begin();
        var ladder = Root.SoloChallengeManager.EarliestActiveMiniLaddersSequence!;
        // The first game begins by itself.
        _game.Until(() => Root.GamesManager.ActiveGames.Any(static game => game.IsSoloSeries));
        Root.SoloChallengeUIManager.NavigateToEarliestLadderScreen();
        _game.Until(() => _game.Stage.Has("Ladder/Screen"));
        _ = Root.GameUIManager.EnterGame(
            Root.GamesManager.ActiveGames.First(static game => game.IsSoloSeries),
            "games_list",
            showChat: false
        );
        return ladder.SequenceChallengeModel.EndedAtTimestamp;
    }

    private void GiveUp()
    {
        _game.Until(() => GameboardViewModel.LastActiveGameboard?.CurrentState == GameboardUIState.Idle);
        _game.Tap("More");
        _game.Tap("Resign");
        _game.Tap("GiveUp");
    }

    private void End(long time, string button)
    {
        _game.Until(() => _game.Stage.Has(button));
        _game.GoTo(DateTimeOffset.FromUnixTimeSeconds(time + 1));
        _game.Tap(button);
        _game.Until(() => _game.Stage.HasText("Time is up"));
        _game.TapText("OK");
        _game.Until(() => _game.Stage.CanTap("GamesPanel/NewGame"));
    }
}
