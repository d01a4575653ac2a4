using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record.Rules;
using Lexaloo.Simulation.Search;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Simulation.Rules;

/// <summary>Squares that the local player froze are closed to the opponent for some turns.</summary>
public sealed class TileFreezeRule(ITileFreezeRuleData data, GameSimulation simulation)
    : SimulationRule(GameRulesConstants.TileFreezeRule, SimulationRuleFeature.MoveFilter)
{
    // Exchanged as a whole, since searches run on other threads.
    private BlockedSquares? _blocked;

    /// <summary>New data counts from the next turn on.</summary>
    public ITileFreezeRuleData Data { get; set; } = data;

    private int? NumTurns => simulation.Game.GameData?.PowerupData?.TileFreezePowerupData?.NumTurns;

    public override PossibleMoveFilter.Result IsPossibleMove(
        GameSimulation simulation,
        PossibleMove move,
        LocLanguage locLanguage
    )
    {
        if (Data.TileFreezeInfo is not { Count: > 0 } || simulation.IsLocalPlayersTurn)
            return PossibleMoveFilter.Result.Valid;
        var blocked = _blocked;
        if (blocked?.Turn != simulation.LastTurnIndex)
            _blocked = blocked = new BlockedSquares(simulation.LastTurnIndex, GetBlockedCoordinates());
        return move.TileMoves.Any(tile => blocked.Squares.Contains(tile.Coord.ToIndex(simulation.Width)))
            ? PossibleMoveFilter.Result.ErrorBadLocation
            : PossibleMoveFilter.Result.Valid;
    }

    /// <summary>The frozen squares, as indexes on the board.</summary>
    public HashSet<int> GetBlockedCoordinates() =>
        [
            .. from info in Data.TileFreezeInfo ?? []
            where IsFreezeInfoValid(info)
            from coord in info.Coordinates
            select coord.ToIndex(simulation.Width),
        ];

    /// <summary>The turns that the first freeze in force still lasts for each player.</summary>
    public int GetTurnsRemaining() =>
        NumTurns is { } numTurns && Data.TileFreezeInfo?.FirstOrDefault(IsFreezeInfoValid) is { } info
            ? (info.StartTurn + 2 * numTurns - simulation.LastTurnIndex) / 2
            : 0;

    public bool IsWithinTurnRange(int startTurn, int numBlockedTurns) =>
        startTurn <= simulation.LastTurnIndex + 1 && simulation.LastTurnIndex + 1 < startTurn + numBlockedTurns;

    // A freeze ends early when a tile is played on one of its squares.
    private bool IsFreezeInfoValid(ITileFreezeInfo info) =>
        NumTurns is { } numTurns
        && IsWithinTurnRange(info.StartTurn, 2 * numTurns)
        && !simulation
            .MoveHistories.Where(history => !MoveUtils.IsPartialMove(history.MoveType))
            .Skip(info.StartTurn)
            .Any(history => history.PieceMoves.Any(piece => info.Coordinates.Contains(piece.Coord)));

    private sealed record BlockedSquares(int Turn, HashSet<int> Squares);
}
