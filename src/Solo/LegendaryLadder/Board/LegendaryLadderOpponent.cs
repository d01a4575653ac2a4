using Lexaloo.Simulation.Opponents;

namespace Lexaloo.Solo;

/// <summary>Moves for the opponents on the ladder. Each level says how strong he is, beside the player.</summary>
public sealed class LegendaryLadderOpponent(
    GameboardManager gameboard,
    MovesManager moves,
    PlayerStatsManager statistics,
    LegendaryLadderManager ladder,
    Random random
) : BotOpponent(gameboard, moves, random)
{
    protected override bool PlaysIn(GameModel game) =>
        game.IsLegendaryLadder && game.GameData.ChallengeId == ladder.ChallengeId && !ladder.ShouldSelectAbility(game);

    protected override Bot? MakeBot(GameModel game) =>
        ladder.GetGoalConfigDataFromGoalIndex(game.GameData.GoalIndex)?.Config is { } level
            ? new LegendaryLadderBot(
                new(level, expandingSubsets: false, CommonWords),
                new Knowledge(statistics.GetLoggedInUserAverageMoveScore())
            )
            : null;

    /// <summary>What he may know of the player while he thinks on another thread.</summary>
    private sealed record Knowledge(float AverageScore) : IPlayerStatsManager
    {
        public float? GetLoggedInUserAverageMoveScore() => AverageScore;
    }
}
