namespace Lexaloo.Simulation.Opponents;

/// <summary>What opponents know of the player's strength.</summary>
public interface IPlayerStatsManager
{
    /// <summary>The logged-in player's average score of a move; null without statistics.</summary>
    float? GetLoggedInUserAverageMoveScore();
}
