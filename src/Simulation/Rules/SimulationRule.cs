using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Search;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Simulation.Rules;

/// <summary>
/// A rule of a game. The simulation asks it at the points that its features name; there it answers in place of, or
/// beside, the simulation itself.
/// </summary>
public abstract class SimulationRule(string gameRuleTypeName, SimulationRuleFeature features)
{
    public string GetGameRuleTypeName() => gameRuleTypeName;

    public SimulationRuleFeature GetFeatures() => features;

    public virtual bool IsRelevant(GameSimulation simulation, SimulationRuleFeature feature) =>
        (features & feature) != SimulationRuleFeature.None;

    /// <summary>Writes what screens want to know into one map that all rules share.</summary>
    public virtual void CollectSimulationMetadata(GameSimulation simulation, Dictionary<string, string> metadata) =>
        ReportMissing(simulation, SimulationRuleFeature.Metadata);

    /// <summary>The game's board, or null to leave it to the next rule.</summary>
    public virtual GameSpec? SetUpGameSpec(GameSimulation simulation) => null;

    /// <summary>True when the rule has filled the bag.</summary>
    public virtual bool SetUpInitialLetterBag(GameSimulation simulation) => false;

    /// <summary>The place in the bag of the next tile to draw, or -1 to leave it to the next rule.</summary>
    public virtual int GetIndexOfNextTileToDraw(GameSimulation simulation)
    {
        ReportMissing(simulation, SimulationRuleFeature.TileBag);
        return -1;
    }

    /// <summary>The record to apply in place of the given one, which stays as it is.</summary>
    public virtual MoveData ModifyMove(GameSimulation simulation, MoveData move) => move;

    /// <summary>The points that the rule adds to a move.</summary>
    public virtual int ModifyWordScore(GameSimulation simulation, HqxId mover, IReadOnlyList<string> wordsFormed) => 0;

    /// <summary>Whether a found move may be offered.</summary>
    public virtual PossibleMoveFilter.Result IsPossibleMove(
        GameSimulation simulation,
        PossibleMove move,
        LocLanguage locLanguage
    )
    {
        ReportMissing(simulation, SimulationRuleFeature.MoveFilter);
        return PossibleMoveFilter.Result.Valid;
    }

    public virtual bool IsGameOver(GameSimulation simulation)
    {
        ReportMissing(simulation, SimulationRuleFeature.GameOver);
        return false;
    }

    /// <param name="thisRuleEndedGame">True for one rule at most.</param>
    public virtual void OnGameOver(GameSimulation simulation, bool thisRuleEndedGame) =>
        ReportMissing(simulation, SimulationRuleFeature.GameOver);

    public virtual bool IsLocalPlayerWinner(GameSimulation simulation) => false;

    private static void ReportMissing(GameSimulation simulation, SimulationRuleFeature feature) =>
        simulation.Assert(false, $"Missing implementation for SimulationRuleFeature::k{feature}");
}
