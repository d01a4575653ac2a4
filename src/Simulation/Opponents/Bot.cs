using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Search;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Simulation.Opponents;

/// <summary>
/// A computer opponent for one turn: it finds all moves of the rack, lets its rules weigh them, and plays the heaviest.
/// </summary>
/// <param name="dictSubset">
/// The word list that the opponent knows; 0 is the whole one. Languages without subsets have one list for all opponents.
/// </param>
/// <param name="ladderTaxonomy">Hears of moves in ladder games.</param>
public class Bot(int dictSubset = LocDictionary.FullWordList, ILegendaryLadderTaxonomy? ladderTaxonomy = null)
{
    private static readonly Dictionary<string, string> NoExtraMoveData = [];

    private readonly List<IBotRule> _rules = [];

    public IReadOnlyList<IBotRule> Rules => _rules;

    /// <summary>Adds the rules of the kind of opponent; called once, before the first move.</summary>
    public virtual void InitializeRules() { }

    public void AddRule(IBotRule rule) => _rules.Add(rule);

    public virtual bool CanSwap(GameSimulation simulation) => simulation.RemainingTileCount > 0;

    /// <summary>Plays the turn: the best move, else a swap, else a pass.</summary>
    /// <param name="random">Chooses the tiles of a swap.</param>
    public MoveData PlayTurn(GameSimulation simulation, HqxId hqxId, Random random)
    {
        if (TryPlayMove(simulation, hqxId, out var move, out _))
            return move!;
        return CanSwap(simulation) ? PlaySwap(simulation, random, out _) : PlayPass(simulation, out _);
    }

    /// <summary>Only looks at the simulation.</summary>
    /// <returns>None when there is no word to play.</returns>
    public PossibleMove? FindMove(GameSimulation simulation) => FindAndSelectMove(simulation);

    /// <summary>Applies the best move of the player whose turn it is.</summary>
    /// <returns>False when there is none.</returns>
    public bool TryPlayMove(
        GameSimulation simulation,
        HqxId hqxId,
        out MoveData? move,
        out GameSimulation.NormalMove? normalMove
    )
    {
        (move, normalMove) = (null, null);
        if (FindAndSelectMove(simulation) is not { } possibleMove)
            return false;
        move = ApplyMove(possibleMove, simulation, hqxId, out normalMove);
        return true;
    }

    public MoveData ApplyMove(
        PossibleMove possibleMove,
        GameSimulation simulation,
        HqxId hqxId,
        out GameSimulation.NormalMove normalMove
    )
    {
        normalMove = new GameSimulation.NormalMove(possibleMove.TileMoves, hqxId, NoExtraMoveData);
        normalMove.Apply(simulation);
        if (simulation.Game.IsLegendaryLadder)
            ladderTaxonomy?.TrackAbilityAppliedToMove(simulation);
        return normalMove.CreateMoveData(simulation);
    }

    /// <summary>Swaps some tiles, chosen at random.</summary>
    public MoveData PlaySwap(GameSimulation simulation, Random random, out GameSimulation.SwapMove swapMove)
    {
        var tiles = simulation.GetTileRackForPlayer(simulation.UserWhoseTurnItIs).Tiles.ToArray();
        random.Shuffle(tiles);
        var count = random.Next(1, Math.Min(simulation.RemainingTileCount, tiles.Length) + 1);
        swapMove = new GameSimulation.SwapMove(tiles.Take(count));
        swapMove.Apply(simulation);
        return swapMove.CreateMoveData(simulation);
    }

    public MoveData PlayPass(GameSimulation simulation, out GameSimulation.PassMove passMove)
    {
        passMove = new GameSimulation.PassMove();
        passMove.Apply(simulation);
        return passMove.CreateMoveData(simulation);
    }

    /// <summary>Hands the selector every move of the player whose turn it is.</summary>
    public void FindPossibleMoves(GameSimulation simulation, GBBotMoveSelector moveSelector)
    {
        var subset = GetWordlistSubsetIndex();
        var language = simulation.LocLanguage.LanguageCode;
        var dictionary = LocDictionaryCache.GetSubsetInstance(
            language,
            LocDictionary.IsSubsetSupported(language, subset) ? subset : LocDictionary.OpponentWords
        );
        simulation.GetAllPossibleMoves(moveSelector, simulation.UserWhoseTurnItIs, dictionary);
    }

    /// <returns>The best first.</returns>
    public List<PossibleMove> FindPossibleMoves(GameSimulation simulation)
    {
        var moves = new GBBotMoveSelector();
        FindPossibleMoves(simulation, moves);
        return moves.Moves;
    }

    /// <summary>Lets the rules weigh the moves and chooses one.</summary>
    public PossibleMove? SelectMove(GameSimulation simulation, GBBotMoveSelector moveSelector)
    {
        foreach (var rule in _rules)
            rule.Apply(moveSelector, simulation);
        return SelectMove(simulation, moveSelector.Moves);
    }

    /// <summary>Chooses among weighed moves.</summary>
    protected virtual PossibleMove? SelectMove(GameSimulation simulation, List<PossibleMove> moves) =>
        moves.MaxBy(move => move.Weight);

    protected virtual PossibleMove? FindAndSelectMove(GameSimulation simulation)
    {
        var moveSelector = new GBBotMoveSelector();
        FindPossibleMoves(simulation, moveSelector);
        return SelectMove(simulation, moveSelector);
    }

    protected virtual int GetWordlistSubsetIndex() => dictSubset;
}
