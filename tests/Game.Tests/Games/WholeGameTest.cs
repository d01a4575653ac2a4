/*
 * Plays a full game against a practice partner over a connection that loses requests and answers,
 * then checks the result against a replay of the moves. While the game runs, a bot moves on the
 * local player's turn, the clock skips ahead and the games are polled again. The log is recorded
 * throughout, because the test also fails if anything was logged as out of sync.
 */
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Game;

/// <summary>With the game's own back end, whose practice partners answer.</summary>
public sealed class WholeGameTest : IDisposable
{
    private static readonly HqxId Partner = new(1002);

    private readonly RecordedLog _log = new();
    private readonly TestApp _app = new(static table => table.AddAllBelowFeatures());

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void A_game_comes_to_its_end_though_requests_and_answers_get_lost()
    {
        English.Load(_app);
        var moves = _app.Get<MovesManager>();
        var games = _app.Get<GamesManager>();
        var player = _app.Play();
        _app.Until(() => _app.Get<UserManager>().HasCurrentUser.Value);
        var game = _app.Wait(games.CreateStandardGame(Partner, GameCreateType.Discover, GameType.Classic))!;

        var chance = new Random(1);
        // Draws of 0 to 3 become 0, the default that is put back after the game, 4 becomes 1 and 5
        // becomes 2, so about a third of the calls get another Loss.
        _app.Answers.Lost = _ => (Loss)Math.Max(0, chance.Next(6) - 3);
        while (!game.IsGameOver)
        {
            // While a move is pending no second one is made for the same turn, and the loop only
            // skips and polls.
            if (game.IsLocalPlayersTurn && !game.HasPendingMove)
            {
                var board = GameSimulationFactory.CreateSimulation(game);
                board.StepToLastMove();
                Assert.False(board.IsOutOfSync);
                var move = new Bot().PlayTurn(board, player, chance);
                _app.Wait(moves.SendMove(game, move, board.CheckAndMarkGameAsOver()));
            }
            _app.Skip(TimeSpan.FromSeconds(10));
            _app.Wait(games.FetchGames(GamePollSubType.Timer, forceRefresh: true));
            moves.OnEvent(new Lexaloo.App.WillPollGamesEvent());
        }
        Assert.True(game.Moves.Count > 10);

        _app.Answers.Lost = static _ => default;
        // One fetch without losses, so that the comparison doesn't rest on an answer that never
        // came.
        _app.Wait(games.FetchGames(GamePollSubType.Timer, forceRefresh: true));
        var end = GameSimulationFactory.CreateSimulation(game);
        end.StepToLastMove();
        Assert.Equal((end.LocalPlayerScore, end.OpponentScore), (game.LocalPlayerScore, game.OpponentScore));
        Assert.True(game.HasScores);
        Assert.False(
            _log.Texts.Any(text => text.Contains("out of sync")),
            string.Join("\n", _log.Texts.Where(t => !t.StartsWith("Request #") || t.Contains("moves")))
        );
    }
}
