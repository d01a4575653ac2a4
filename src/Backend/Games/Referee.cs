using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Plays a posted move after the player, and finds what is wrong with it.</summary>
internal sealed class Referee
{
    private readonly StoredGame _game;

    private Referee(StoredGame game, HqxId player)
    {
        game.Viewer = player;
        _game = game;
        Simulation = GameSimulation.Create(game);
        Simulation.Init();
        Simulation.StepToLastMove();
    }

    public GameSimulation Simulation { get; }

    /// <summary>The squares with a bonus that the last move has covered.</summary>
    public IReadOnlyList<BoardBonusTileType> Squares { get; private set; } = [];

    /// <param name="player">For whom the simulation looks at the game.</param>
    public static Referee Of(BackendContent content, StoredGame game, HqxId player)
    {
        content.LoadWords(game.Language);
        return new Referee(game, player);
    }

    /// <summary>The record of a move by which the game ends after its rules.</summary>
    public MoveData End()
    {
        Simulation.CheckAndMarkGameAsOver();
        return Simulation.CreateGameOverMove();
    }

    /// <returns>What is wrong; null when the move counts.</returns>
    /// <param name="record">As it is to be stored.</param>
    public string? Play(MoveData move, out MoveData record)
    {
        record = move;
        if (Simulation.IsOutOfSync)
            return "the stored game doesn't add up";
        if (move.IsResign)
            return Resign(move, out record);
        if (move.IsDecline)
            return Decline(move, out record);
        if (move.IsGameOver || move.IsDraw)
            return EndAsSent(move, out record);
        if (_game.PlayerToMove != move.UserId)
            return "it is the other's turn";
        if (move.IsSwap)
            return Swap(move, out record);
        return move.FromX < 0 || move.FromX >= Simulation.Width ? "there is no such move"
            : move.IsPass ? Pass(out record)
            : Place(move, out record);
    }

    /// <summary>Exchanges tiles, and the player goes on.</summary>
    /// <returns>What is wrong; null when it counts.</returns>
    /// <param name="record">As it is to be stored.</param>
    public string? SwapInTurn(InventoryUseData step, out PartialMoveData record)
    {
        record = RecordOf(step);
        if (!IsNext(step))
            return "the turn is another";
        if (Simulation.IsSwapPlusSuperchargeUsedThisTurn)
            return "there were two in this turn";
        var swap = new GameSimulation.SwapPlusMove(record, Simulation);
        if (swap.Tiles.Count == 0 || swap.Tiles.Count > Simulation.RemainingTileCount)
            return "the bag hasn't so many tiles";
        if (!swap.Apply(Simulation))
            return "the tiles aren't in the rack";
        return Compare(step, swap.CreatePartialMoveData(Simulation, PartialMoveType.SwapPlus), ref record);
    }

    /// <summary>Makes tiles of the rack count more, and the player goes on.</summary>
    /// <param name="type">One of <see cref="PartialMoveType"/>.</param>
    /// <inheritdoc cref="SwapInTurn"/>
    public string? BoostInTurn(
        InventoryUseData step,
        BoostType boost,
        string type,
        int mostTiles,
        out PartialMoveData record
    )
    {
        record = RecordOf(step);
        if (!IsNext(step))
            return "the turn is another";
        var move = new GameSimulation.TileBoostMove(record, Simulation, boost);
        if (move.Tiles.Count == 0 || move.Tiles.Count > mostTiles)
            return "so many tiles can't be boosted";
        move.Apply(Simulation);
        return Compare(step, move.CreateMoveData(Simulation, type), ref record);
    }

    private PartialMoveData RecordOf(InventoryUseData step) =>
        new()
        {
            Id = $"{_game.Id}_{step.MoveIndex}_{step.PartialMoveIndex}",
            Metadata = new PartialMoveMetadata { TileIds = step.TileIds },
        };

    private bool IsNext(InventoryUseData step) =>
        (step.MoveIndex, step.PartialMoveIndex) == (_game.Moves.Count, Simulation.PartialMoveCount);

    private static string? Compare(InventoryUseData step, PartialMoveData made, ref PartialMoveData record)
    {
        made.Id = record.Id;
        record = made;
        return record.BoardChecksum == step.BoardChecksum ? null : "the board is another";
    }

    private string? Resign(MoveData move, out MoveData record)
    {
        new GameSimulation.ResignMove(move, Simulation).Apply(Simulation);
        record = RecordOfEnd(move);
        return null;
    }

    private string? Decline(MoveData move, out MoveData record)
    {
        record = RecordOfEnd(move);
        return _game.Moves.Any(earlier => earlier.UserId == move.UserId) ? "the game has begun" : null;
    }

    /// <summary>The other player reads it, so nothing is in it that who gives up could have written.</summary>
    private MoveData RecordOfEnd(MoveData move) =>
        new()
        {
            FromX = move.FromX,
            FromY = move.FromY,
            ToX = move.ToX,
            ToY = move.ToY,
            BoardChecksum = Simulation.BoardChecksum,
        };

    private string? EndAsSent(MoveData move, out MoveData record)
    {
        record = move;
        if (!Simulation.IsGameOverState)
            return "the game isn't over";
        record = End();
        return (record.FromX, record.ToX) == (move.FromX, move.ToX) ? null : "the result is another";
    }

    private string? Pass(out MoveData record)
    {
        var pass = new GameSimulation.PassMove();
        pass.Apply(Simulation);
        record = pass.CreateMoveData(Simulation);
        return null;
    }

    private string? Swap(MoveData move, out MoveData record)
    {
        record = move;
        var swap = new GameSimulation.SwapMove(move, Simulation);
        if (swap.Tiles.Count == 0 || !swap.Apply(Simulation))
            return "the tiles aren't in the rack";
        record = swap.CreateMoveData(Simulation);
        return CompareChecksum(move, record);
    }

    private string? Place(MoveData move, out MoveData record)
    {
        record = move;
        var placing = new GameSimulation.NormalMove(move, Simulation);
        if (placing.InvalidReason.Length > 0)
            return placing.InvalidReason;
        var pieces = placing.PieceMoves.ToList();
        if (Simulation.CheckValidPlacement(pieces) is var state and not StagedMoveState.ValidPlacement)
            return $"the tiles lie wrong: {state}";
        var unknown = new List<string>();
        Simulation.GetInvalidWords(pieces, unknown);
        if (unknown.Count > 0)
            return $"no such word: {string.Join(", ", unknown)}";
        Squares = [.. pieces.Select(piece => Simulation.GetBonusTileTypeAtCoord(piece.Coord))];
        if (Squares.Contains(BoardBonusTileType.BoardBonusTileBlocker))
            return "a tile lies on a blocked square";
        if (!placing.Apply(Simulation))
            return "the tiles aren't in the rack";
        record = placing.CreateMoveData(Simulation);
        if (record.Points != move.Points)
            return $"it scores {record.Points}, not {move.Points}";
        if ((record.FromX, record.FromY, record.ToX, record.ToY) != (move.FromX, move.FromY, move.ToX, move.ToY))
            return "the main word lies elsewhere";
        return CompareChecksum(move, record);
    }

    private static string? CompareChecksum(MoveData move, MoveData record) =>
        record.BoardChecksum == move.BoardChecksum ? null : "the board is another";
}
