using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using static Lexaloo.Simulation.Board.BoardBonusTileType;

namespace Lexaloo.Backend;

/// <summary>
/// What a word in a super-score game brings besides its points: the surprises under its tiles, and the flash of a full
/// meter. All of it lies with the move, so whoever sends it again gets the same.
/// </summary>
internal sealed class SuperScoreMove(Call call, StoredGame game, MoveData move, Referee referee)
{
    private static readonly BoardBonusTileType[] OutcomesForTiles = [BoardBonusPowerfulTile, BoardBonusFireTile];

    private static readonly BoardBonusTileType[] OutcomesForWord =
    [
        BoardBonusPointsPlus,
        BoardBonus4W,
        BoardBonus4L,
        BoardBonusTW,
        BoardBonusTL,
        BoardBonusDW,
        BoardBonusDL,
    ];

    private readonly GameSimulation _simulation = referee.Simulation;
    private readonly List<PartialMoveData> _steps = [.. move.Data?.PartialMoves ?? []];

    /// <returns>Whether the move counts otherwise than the player's client could know.</returns>
    public bool Add()
    {
        if (_simulation.LastTurnMoveHistory is not { PieceMoves: { Count: > 0 } pieces })
            return false;
        var squares = pieces.Select(piece => (piece.Coord, Type: _simulation.GetBonusTileTypeAtCoord(piece.Coord)));
        var covered = squares.Where(static square => square.Type is not (BoardBonusNone or BoardBonusMiddleClassic));
        var rules = SuperScore.Rules(call);
        // Nobody has use for better tiles after his last move.
        var hasNextMove = game.Moves.Count + 2 < 2 * rules.Moves;
        BoardBonusTileType[] outcomes = hasNextMove ? [.. OutcomesForTiles, .. OutcomesForWord] : OutcomesForWord;
        List<MysteryTileRollData> rolls =
        [
            .. covered
                .Where(static square => square.Type == BoardBonusMysteryTile)
                .Select(square => new MysteryTileRollData(
                    square.Coord.X,
                    square.Coord.Y,
                    outcomes[call.Chance.Next(outcomes.Length)]
                )),
        ];
        var hasFlash = SuperScore.Charge(
            call,
            game,
            move.UserId,
            rules.MeterForMove + covered.Count() * rules.MeterForSquare,
            byWord: true
        );
        foreach (var roll in rolls)
            if (roll.Result == BoardBonusPowerfulTile)
                Boost(BoostType.PostMovePowerfulTile, PartialMoveType.PostMovePowerfulTile, 1);
            else if (roll.Result == BoardBonusFireTile)
                Boost(BoostType.PostMoveFireTile, PartialMoveType.PostMoveFireTile, rules.HotTiles);
        if (hasFlash && hasNextMove)
            Boost(BoostType.PostMoveSuperAbility, PartialMoveType.PostMoveSuperAbility, rules.FlashTiles);
        move.Data ??= new();
        move.Data.PartialMoves = _steps.Count > 0 ? [.. _steps] : null;
        move.Data.VadevIdeveData = new()
        {
            MysteryRollData = rolls.Count > 0 ? rolls : null,
            SuperAbilityProgress = game.Data.VadevIdeveData!.SuperAbilityProgress,
        };
        return rolls.Count > 0;
    }

    private void Boost(BoostType boost, string type, int count)
    {
        var tiles = SuperScore.ChooseTiles(
            call,
            _simulation,
            move.UserId == game.Players[0] ? 0 : 1,
            count,
            heats: boost == BoostType.PostMoveFireTile
        );
        if (tiles.Count == 0)
            return;
        var step = new GameSimulation.TileBoostMove(tiles, boost);
        step.Apply(_simulation);
        var record = step.CreateMoveData(_simulation, type);
        record.Id = $"{game.Id}_{move.MoveIndex}_{_steps.Count}";
        _steps.Add(record);
    }
}
