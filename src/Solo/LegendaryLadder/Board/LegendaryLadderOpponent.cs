using Lexaloo.Simulation.Opponents;

namespace Lexaloo.Solo;

/// <summary>Moves for the opponents on the ladder. Each level says how strong he is, beside the player.</summary>
public sealed class LegendaryLadderOpponent(
    GameboardManager gameboard,
    MovesManager moves,
    PlayerStatsManager statistics,
    LegendaryLadderManager ladder,
    IExvoManager experiments,
    Random random
) : BotOpponent(gameboard, moves, experiments, random)
{
    protected override bool PlaysIn(GameModel game) =>
        game.IsLegendaryLadder && game.GameData.ChallengeId == ladder.ChallengeId && !ladder.ShouldSelectAbility(game);

    protected override Bot? MakeBot(GameModel game)
    {
        if (ladder.GetGoalConfigDataFromGoalIndex(game.GameData.GoalIndex)?.Config is not { } level)
            return null;
        var (words, learns) = WordsFor(game);
        return new LegendaryLadderBot(
            new(level, learns, words),
            new Knowledge(statistics.GetLoggedInUserAverageMoveScore())
        );
    }

    /// <summary>What he may know of the player while he thinks on another thread.</summary>
    private sealed record Knowledge(float AverageScore) : IPlayerStatsManager
    {
        public float? GetLoggedInUserAverageMoveScore() => AverageScore;
    }
}
