using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>A game that practice partners play against each other. Nobody watches, and only its result stays.</summary>
internal static class PartnerGame
{
    private const int MostMoves = 200;

    /// <param name="moves">Gets the points of each move, in the order of the players.</param>
    /// <returns>The points, in the order of the players.</returns>
    public static int[] Play(BackendContent content, Partner[] players, int seed, List<int>[]? moves = null) =>
        Play(
            LocaleCode.EN,
            [.. players.Select(static player => new HqxId(player.Id))],
            Array.ConvertAll(players, player => Partners.MakeBot(player, content, LocaleCode.EN)),
            seed,
            moves
        );

    /// <summary>The same for any two, in a language whose words are loaded.</summary>
    public static int[] Play(LocaleCode language, HqxId[] players, Bot[] bots, int seed, List<int>[]? moves = null)
    {
        var data = new GameDataModel { GameLang = new(language) };
        var game = new StoredGame(0, "", players, seed, data) { Kind = new ClassicGame(), Viewer = players[0] };
        var simulation = GameSimulation.Create(game);
        simulation.Init();
        simulation.StepToLastMove();
        var random = new Random(seed);
        for (var move = 0; move < MostMoves && !simulation.IsGameOverState; move++)
        {
            var seat = simulation.UserWhoseTurnItIs;
            var played = bots[seat].PlayTurn(simulation, players[seat], random);
            game.Moves.Add(played);
            moves?[seat].Add(played.Points);
        }
        simulation.CheckAndMarkGameAsOver();
        return [.. players.Select((_, seat) => simulation.GetScoreForPlayer(seat))];
    }
}
