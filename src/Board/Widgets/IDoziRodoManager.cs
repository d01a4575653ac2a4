using Lexaloo.Simulation.Record;

namespace Lexaloo.Board;

/// <summary>The word race. Without it no word is a step in one.</summary>
public interface IDoziRodoManager
{
    /// <param name="points">Of a word that is only staged.</param>
    bool ShouldMarkStep(IGameModel game, int points);
}
