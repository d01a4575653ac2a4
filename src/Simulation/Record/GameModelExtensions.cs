using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record.Rules;
using Lexaloo.Simulation.Rules;

namespace Lexaloo.Simulation.Record;

/// <summary>How the simulation reads a game's record.</summary>
public static partial class GameModelExtensions
{
    /// <summary>Null where the move has not arrived.</summary>
    public static MoveData? GetMoveAtMoveIndex(this IGameModel game, int moveIndex) =>
        game.Moves is { } moves && (uint)moveIndex < (uint)moves.Count ? moves[moveIndex] : null;

    public static int GetNumberOfMoves(this IGameModel game) => game.Moves?.Count ?? 0;

    /// <summary>The power-up steps that the record holds for a turn in progress; null when it holds none at all.</summary>
    public static IReadOnlyList<PartialMoveData>? GetPartialMovesList(this IGameModel game, int moveIndex) =>
        MoveUtils.SelectMoveIndex(game.GameData?.IntermediateState?.PartialMoves, moveIndex);

    /// <summary>New rules of the game, in the order in which they are asked.</summary>
    public static List<SimulationRule> GetGameRules(this IGameModel game, GameSimulation simulation)
    {
        var rules = new List<SimulationRule>();
        if (game.GameData?.Rules is { } ruleData)
            AddGameRules(simulation, rules, ruleData);
        else
            AddDefaultGameRules(rules);
        AddGameRules(simulation, rules, game.GameData?.ExtraRules ?? []);
        rules.Add(new GameSpecRule());
        return rules;
    }

    private static void AddDefaultGameRules(List<SimulationRule> rules)
    {
        rules.Add(new RandomTileBagRule());
        rules.Add(new EmptyTileBagGameOverRule());
        rules.Add(new EveryonePassesGameOverRule());
    }

    private static void AddGameRules(
        GameSimulation simulation,
        List<SimulationRule> rules,
        IReadOnlyList<IGameRuleData> ruleData
    )
    {
        foreach (var data in ruleData)
            AddGameRule(simulation, rules, data);
    }

    private static void AddGameRule(GameSimulation simulation, List<SimulationRule> rules, IGameRuleData ruleData)
    {
        var (rule, insertFirst) = SimulationRuleFactory.CreateAndInitialize(ruleData, simulation);
        if (rule is null)
        {
            simulation.LeaveBreadcrumb("ERROR", "Ignoring unknown rule type");
            simulation.LogInfo("Ignoring unknown rule type.");
        }
        else
            rules.Insert(insertFirst ? 0 : rules.Count, rule);
    }
}
