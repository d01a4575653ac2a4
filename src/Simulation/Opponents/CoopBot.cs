/*
 * Sets up a Bot with three weighted rules, on target score, word length and word count.
 */
namespace Lexaloo.Simulation.Opponents;

/// <summary>Plays moves that fit the player's strength.</summary>
public sealed class CoopBot(CoopBotConfig botConfig) : Bot(botConfig.DictSubset)
{
    public override void InitializeRules()
    {
        // The sum is truncated and kept from going negative: 15.6 + 20 gives 35.
        var targetScore = Math.Max(0, (int)(botConfig.AvgPlayerMoveScore + botConfig.ScoreRange));
        AddRule(new TargetScoreRule(botConfig.TargetScoreRuleWeight, targetScore));
        AddRule(new WordLengthRule(botConfig.WordLengthRuleWeight));
        AddRule(new WordCountRule(botConfig.WordCountRuleWeight));
    }
}
