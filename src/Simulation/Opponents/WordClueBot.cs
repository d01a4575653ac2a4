namespace Lexaloo.Simulation.Opponents;

/// <summary>Chooses the move that the word clue shows, from moves that were already found.</summary>
public sealed class WordClueBot(WordClueBotConfig botConfig, IPlayerStatsManager playerStatsManager) : Bot
{
    public override void InitializeRules()
    {
        AddRule(new ScoreWithinPercentileRule(botConfig.BottomPercentile, botConfig.TopPercentile));
        AddRule(new TargetScoreRuleByAverageScoreRule(1, botConfig.Multiplier, playerStatsManager));
    }

    public override bool CanSwap(GameSimulation simulation) => false;
}
