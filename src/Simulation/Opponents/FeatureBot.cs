using Lexaloo.Simulation.Search;

namespace Lexaloo.Simulation.Opponents;

/// <summary>An opponent that can begin with few words, and learns more for a turn in which it knows none to play.</summary>
public abstract class FeatureBot(
    int dictionarySubset,
    bool expandingSubsets,
    bool allowSwap,
    ILegendaryLadderTaxonomy? ladderTaxonomy = null
) : Bot(dictionarySubset, ladderTaxonomy)
{
    /// <summary>The number of the largest list without coarse words.</summary>
    private const int LargestPoliteSubset = 1;

    private readonly GBBotMoveSelector _moveSelector = new();
    private int _dictSubsetModifier;

    public override bool CanSwap(GameSimulation simulation) => allowSwap && base.CanSwap(simulation);

    /// <summary>The best score that the rack allowed.</summary>
    public int GetHighestScore() => _moveSelector.MaxScoreFound;

    // A higher subset number stands for fewer words.
    protected override int GetWordlistSubsetIndex() => Math.Max(0, base.GetWordlistSubsetIndex() - _dictSubsetModifier);

    protected override PossibleMove? FindAndSelectMove(GameSimulation simulation)
    {
        FindPossibleMoves(simulation, _moveSelector);
        return SelectMove(simulation, _moveSelector);
    }

    protected override PossibleMove? SelectMove(GameSimulation simulation, List<PossibleMove> moves)
    {
        if (moves.Count > 0)
            return ChooseMove(simulation, moves);
        if (!expandingSubsets || GetWordlistSubsetIndex() <= LargestPoliteSubset)
            return null;
        _dictSubsetModifier++;
        return FindAndSelectMove(simulation);
    }

    /// <param name="moves">At least one, the best first.</param>
    protected abstract PossibleMove? ChooseMove(GameSimulation simulation, List<PossibleMove> moves);
}
