using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record.Rules;

namespace Lexaloo.Simulation.Record.Plain;

/// <summary>The data of a <see cref="GameRecord"/>; what is left out stays at the game's defaults.</summary>
public sealed class GameRecordData
    : IGameDataModel,
        IBoardLayout,
        IIntermediateStateModel,
        ISoloChallengeExtraData,
        IPowerupData,
        ITileFreezePowerupData
{
    public IReadOnlyList<IGameRuleData>? Rules { get; set; }
    public IReadOnlyList<IGameRuleData>? ExtraRules { get; set; }

    /// <summary>The rows of the game's own board, as <see cref="BoardBonusTileType"/> numbers.</summary>
    public int[][]? Layout { get; init; }

    public int RackSize { get; init; } = 7;

    /// <summary>The power-up steps of the turn in progress.</summary>
    public PartialMoveData[]? PartialMoves { get; set; }

    public bool UsedDesperateBuy { get; set; }
    public int? ChallengeId { get; init; }
    public int? GoalIndex { get; init; }
    public int? ChallengeSequenceId { get; init; }
    public int? SoloStreakBonusAmount { get; init; }
    public int? TileBoostPowerupBonusAmount { get; init; }

    /// <summary>The turns of each player that a freeze lasts.</summary>
    public int NumTurns { get; init; }

    public SuperScoreData? VadevIdeveData { get; init; }

    IBoardLayout? IGameDataModel.Board => Layout is null ? null : this;
    int[][] IBoardLayout.Layout => Layout ?? [];
    IIntermediateStateModel IGameDataModel.IntermediateState => this;
    ISoloChallengeExtraData IGameDataModel.SoloChallengeExtraDataGameData => this;
    IPowerupData IGameDataModel.PowerupData => this;
    ITileFreezePowerupData IPowerupData.TileFreezePowerupData => this;
    IVadevIdeveData? IGameDataModel.VadevIdeveData => VadevIdeveData;
}
