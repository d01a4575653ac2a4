using Lexaloo.Simulation;

namespace Lexaloo.Board;

internal static class GiveUpTurnTexts
{
    /// <summary>What a pass or a swap brings: the end of the game, or that the opponent can end it by another one.</summary>
    /// <param name="usual">The text for all other turns.</param>
    public static string Of(GameSimulation? simulation, string usual) =>
        simulation?.EndsWithoutWord(moves: 1) == true ? "gb_ends_game"
        : simulation?.EndsWithoutWord(moves: 2) == true ? "gb_may_end_game"
        : usual;
}
