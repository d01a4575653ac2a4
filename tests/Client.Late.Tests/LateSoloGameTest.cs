using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Solo;

namespace Lexaloo.Tests;

public sealed class LateSoloGameTest : IDisposable
{
    private TestGame? _game;

    public void Dispose() => _game?.Dispose();

    [Theory]
    [InlineData(Cut.BeforeRequest)]
    [InlineData(Cut.Offline)]
    public void Whose_next_game_came_late_goes_on_to_it_from_the_result_of_the_last(Cut cut)
    {
        var deed = Deeds.Find("a solo game for a ticket");
        _game = deed.MakeGame();
        deed.Begin(_game);
        using var expected = new RecordedLog();
        _game.NextCut = _ => cut;
        if (cut == Cut.Offline)
            _game.Until(static () => !ModelRoot.Instance!.IsOnline.Value);
        _game.Tap("Next");
        _game.Until(() => _game.Stage.HasText("On its way"));
        _game.NextCut = static _ => Cut.None;
        _game.Until(static () => Next is not null);
        _game.Stage.Run(2);
        if (_game.Stage.HasText("OK"))
            _game.TapText("OK");
        _game.Tap("Next");
        _game.Until(static () => ModelRoot.Instance!.GameboardManager.GameSimulation?.Game == Next);
    }

    /// <param name="begins">The game was just beginning by itself.</param>
    /// <param name="lost">What doesn't get through.</param>
    [Theory]
    [InlineData(false, "")]
    [InlineData(true, "")]
    [InlineData(true, "/hqx/games")]
    public void Whoever_taps_as_the_line_breaks_waits_for_a_single_request(bool begins, string lost)
    {
        var deed = Deeds.Find("a solo game for a ticket");
        _game = deed.MakeGame();
        deed.Begin(_game);
        _game.Until(() => _game.Stage.CanTap("Next"));
        _game.Settle();
        using var expected = new RecordedLog();
        SlowLine.Steady = 1.5;
        _game.NextCut = url => url.EndsWith(lost, StringComparison.Ordinal) ? Cut.BeforeRequest : Cut.None;
        if (begins)
        {
            var ladder = ModelRoot.Instance!.SoloChallengeManager.EarliestActiveMiniLaddersSequence!.SoloChallenges[0];
            _ = ModelRoot.Instance!.SoloChallengeUIManager.CreateGame(goalIndex: 1, ladder, showGameboard: false);
        }
        _game.Tap("Next");
        var tapped = _game.Clock.GetUtcNow();
        _game.Until(() => _game.Stage.HasText("On its way"));
        // Six attempts of three seconds.
        Assert.InRange((_game.Clock.GetUtcNow() - tapped).TotalSeconds, 0, 25);
    }

    [Fact]
    public void Whose_next_game_is_asked_for_too_late_reads_that_the_event_is_over()
    {
        var deed = Deeds.Find("a solo game for a ticket");
        _game = deed.MakeGame();
        deed.Begin(_game);
        _game.Until(() => _game.Stage.CanTap("Next"));
        _game.AwaitAnswers();
        using var expected = new RecordedLog();
        var ladder = ModelRoot.Instance!.SoloChallengeManager.EarliestActiveMiniLaddersSequence!.SequenceChallengeModel;
        _game.GoTo(DateTimeOffset.FromUnixTimeSeconds((long)ladder.EndedAtTimestamp).AddSeconds(-1));
        SlowLine.Steady = 2;
        _game.Stage.Tap("Next");
        _game.Until(() => _game.Stage.HasText("Time is up"));
    }

    [Fact]
    public void Whoever_left_as_the_ladders_game_began_finds_it_before_his_games_are_known()
    {
        _game = new TestGame();
        _game.Open();
        _game.Tap("Guest");
        var begins = false;
        _game.NextCut = url =>
        {
            if (url.EndsWith("/hqx/games", StringComparison.Ordinal))
                (begins, SlowLine.Steady) = (true, 2);
            return Cut.None;
        };
        _game.Until(() => begins);
        _game.Stage.Run(3);
        Assert.DoesNotContain(ModelRoot.Instance!.GamesManager.AllGames, static game => game.IsSoloSeries);
        _game.Open();
        var buttons = Enumerable.Range(1, 9).Select(static place => $"GamesSection_0{place}/Face/Line/Turn/Play");
        _game.Until(() => buttons.Any(_game.Stage.CanTap));
        Assert.False(ModelRoot.Instance!.GamesManager.HasFetchedGamesSinceColdLaunch.Value);
        using var expected = new RecordedLog();
        _game.Stage.Tap(buttons.First(_game.Stage.CanTap));
        _game.Until(static () =>
            ModelRoot.Instance!.GameboardManager.GameSimulation?.Game is GameModel { IsSoloSeries: true }
        );
    }

    private static GameModel? Next =>
        ModelRoot.Instance!.GamesManager.ActiveGames.FirstOrDefault(static game =>
            game is { IsSoloSeries: true, GameData.GoalIndex: 1 }
        );
}
