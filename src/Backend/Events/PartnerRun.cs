using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>What practice partners make of their moves in games against each other that nobody watches.</summary>
internal static class PartnerRun
{
    private const int MostGames = 4;

    /// <param name="moves">So many of each, or all that a few games have.</param>
    /// <returns>The points of each move of both.</returns>
    public static List<int>[] Play(BackendContent content, Partner first, Partner second, int moves, int seed)
    {
        List<int>[] points =
        [
            [],
            [],
        ];
        for (var game = 0; game < MostGames && points.Any(made => made.Count < moves); game++)
            PlayGame(content, [first, second], points, seed + game);
        return points;
    }

    private static void PlayGame(BackendContent content, Partner[] players, List<int>[] points, int seed)
    {
        foreach (var player in players)
            content.LoadWords(LocaleCode.EN, player.WordList);
        HqxId[] ids = [.. players.Select(static player => new HqxId(player.Id))];
        var bots = Array.ConvertAll(players, Partners.MakeBot);
        var data = new GameDataModel { GameLang = new(LocaleCode.EN) };
        var game = new StoredGame(0, "", ids, seed, data) { Kind = new ClassicGame(), Viewer = ids[0] };
        var simulation = GameSimulation.Create(game);
        simulation.Init();
        simulation.StepToLastMove();
        var random = new Random(seed);
        while (!simulation.IsGameOverState && game.Moves.Count < 60)
        {
            var seat = simulation.UserWhoseTurnItIs;
            var move = bots[seat].PlayTurn(simulation, ids[seat], random);
            game.Moves.Add(move);
            points[seat].Add(move.Points);
        }
    }
}
