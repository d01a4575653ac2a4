using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Record.Rules;

namespace Lexaloo.Simulation.Record;

/// <summary>What the back end adds to a game.</summary>
public interface IGameDataModel
{
    /// <summary>Null for the default rules; an empty list stands for no rules.</summary>
    IReadOnlyList<IGameRuleData>? Rules { get; }

    IReadOnlyList<IGameRuleData>? ExtraRules { get; }

    /// <summary>Null for the built-in board of the game's type.</summary>
    IBoardLayout? Board { get; }

    /// <summary>The rack of a game with its own board.</summary>
    int RackSize { get; }

    /// <summary>The turn in progress.</summary>
    IIntermediateStateModel? IntermediateState { get; }

    /// <summary>The player bought extra moves.</summary>
    bool UsedDesperateBuy { get; }

    int? ChallengeId { get; }
    int? GoalIndex { get; }
    ISoloChallengeExtraData? SoloChallengeExtraDataGameData { get; }
    IPowerupData? PowerupData { get; }
    IVadevIdeveData? VadevIdeveData { get; }
}
