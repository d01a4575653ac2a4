using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Solo;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Solo;

/// <summary>Games that are played without a board.</summary>
public sealed class SoloGameTest : IDisposable
{
    private readonly TestApp _app = new(static table =>
        table.AddAllBelowFeatures().AddFeaturesBeside<UserViewModel>().AddBoard().AddSoloChallenge()
    );

    private readonly SoloChallengeManager _solo;
    private readonly SoloChallengeUIManager _screens;
    private readonly GamesManager _games;

    public SoloGameTest()
    {
        (_solo, _screens) = (_app.Get<SoloChallengeManager>(), _app.Get<SoloChallengeUIManager>());
        _games = _app.Get<GamesManager>();
        _app.Play();
        _app.Wait(_games.FetchGames(GamePollSubType.ColdLaunch));
        _app.Until(() => _solo.EarliestActiveMiniLaddersSequence is not null);
    }

    public void Dispose() => _app.Dispose();

    private SoloChallenge Ladder => _solo.EarliestActiveMiniLaddersSequence!.SoloChallenges[0];

    [Fact]
    public void The_opponent_begins_and_answers_and_who_beats_him_meets_the_next()
    {
        for (var goal = 0; goal < 2; goal++)
        {
            var game = Begin(goal);
            for (var move = 0; move < 5; move++)
                Answer(game, passes: false);
            Assert.True(_app.Wait(_games.ResyncGame(game.Id!.Value)));
            Assert.True(game.IsLocalPlayerWinner);
        }
        Fetch();
        Assert.Equal(1, Ladder.LatestCompletedGoalIndex);
    }

    [Fact]
    public void After_one_more_move_was_bought_the_opponent_passes()
    {
        var game = Begin(0);
        for (var move = 0; move < 5; move++)
            Answer(game, passes: true);
        Assert.True(game.IsWaitingForDesperateBuyDecision);
        Assert.Equal(0, SoloChallengeManager.GetLocalPlayerMovesLeft(game));
        _app.Get<EconomyManager>();
        Assert.True(_app.Wait(_solo.AcceptDesperateBuy(game, DesperateBuyUseType.Regular, _solo.DesperateBuyCost)));
        _app.Until(() => game is { IsLocalPlayersTurn: true, LastMove.Id: > 0 });
        Assert.Equal(("Pass", 1), ($"{game.LastMoveType}", SoloChallengeManager.GetLocalPlayerMovesLeft(game)));
        Assert.False(game.IsGameOver);
    }

    [Fact]
    public void Who_cant_have_a_game_learns_that()
    {
        using var expected = new RecordedLog();
        Assert.Null(_app.Wait(_screens.CreateGame(3, Ladder, showGameboard: false)));
        Begin(0);
        Assert.Null(_app.Wait(_screens.CreateGame(0, Ladder, showGameboard: false)));
    }

    private GameModel Begin(int goal)
    {
        Fetch();
        return _app.Wait(_screens.CreateGame(goal, Ladder, showGameboard: false))!;
    }

    private void Fetch() =>
        _app.Wait(_app.Get<ChallengesManager>().FetchClassicChallenges(ChallengePollType.ChallengeUpdate, force: true));

    /// <summary>Waits for the opponent, and plays as well as possible.</summary>
    private void Answer(GameModel game, bool passes)
    {
        _app.Until(() => game is { IsLocalPlayersTurn: true, LastMove.Id: > 0 });
        var simulation = _app.Wait(_app.Get<GameboardManager>().PreloadGame(game, showErrorDialogs: false))!;
        var bot = new Bot();
        var player = game.LocalPlayer!.HqxId;
        var move = passes ? bot.PlayPass(simulation, out _) : bot.PlayTurn(simulation, player, new Random(1));
        move.UserId = player;
        Assert.True(_app.Wait(_app.Get<MovesManager>().SendMove(game, move, simulation.CheckAndMarkGameAsOver())));
    }
}
