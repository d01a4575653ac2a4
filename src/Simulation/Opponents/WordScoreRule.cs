using Lexaloo.Simulation.Search;

namespace Lexaloo.Simulation.Opponents;

/// <summary>Rates moves by their score; of each word, only its best placement gains weight.</summary>
public sealed class WordScoreRule(float weight) : NormalizedBotRuleBase(weight)
{
    private Dictionary<string, int> _bestScores = [];

    protected override void Preprocess(GBBotMoveSelector moveSelector) =>
        _bestScores = moveSelector
            .Moves.GroupBy(move => move.LocalizedWord)
            .ToDictionary(moves => moves.Key, moves => moves.Max(move => move.Score));

    protected override bool ShouldIncludeMove(PossibleMove move) => move.Score == _bestScores[move.LocalizedWord];

    protected override float GetMaxRuleScore(GBBotMoveSelector moveSelector) => moveSelector.MaxScoreFound;

    protected override float GetRuleScore(PossibleMove move) => move.Score;
}
