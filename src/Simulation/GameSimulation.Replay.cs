using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record;
using Lexaloo.Simulation.Rules;

namespace Lexaloo.Simulation;

public sealed partial class GameSimulation
{
    private MoveData? NextRecord => Game.GetMoveAtMoveIndex(LastTurnIndex + 1);

    // The steps that the back end has confirmed, and then those that still wait for it.
    private IReadOnlyList<PartialMoveData>? StepsOfTurnInProgress =>
        MoveUtils.GetPreMovePartialMoves([
            .. Game.GetPartialMovesList(LastTurnIndex + 1) ?? [],
            .. (Game.PendingPartialMoves ?? [])
                .Where(step => step.MoveIndex == LastTurnIndex + 1)
                .Select(step => step.PartialMoveData),
        ]);

    /// <summary>
    /// Brings the simulation up to the record's last move and the power-up steps after it. What does not fit is tried
    /// once more from the start before the game counts as out of sync. Such a game is always replayed from the start,
    /// since its record may have been repaired.
    /// </summary>
    /// <returns>True when it applied something.</returns>
    public bool StepToLastMove() => StepToLastMove(isRetry: false);

    /// <summary>Replays from the start up to and including the turn, or up to the first move that does not fit.</summary>
    public void StepToTurn(int turnIndex)
    {
        Reset();
        while (LastTurnIndex < turnIndex && NextRecord is { } move && ReplayMove(move) is null) { }
    }

    /// <summary>Replays from the start until as many whole turns and power-up steps have been applied.</summary>
    public bool StepToMove(int moveIndex)
    {
        Reset();
        while (LastMoveIndex < moveIndex && NextRecord is { } move)
        {
            var steps = MoveUtils.GetPartialMovesForIndex(move.Data, move.MoveIndex);
            if (!ApplySteps(MoveUtils.GetPreMovePartialMoves(steps), ApplyPreMovePartialMove, moveIndex))
                return false;
            if (LastMoveIndex == moveIndex || ReplayMove(move) is null)
                continue;
            Assert(false, "StepToMove - failed to apply move");
            return false;
        }
        return ApplySteps(StepsOfTurnInProgress, ApplyPreMovePartialMove, moveIndex);
    }

    /// <summary>Replays from the start and calls back after each move.</summary>
    /// <param name="maxMoves">The first move index that is left out; negative for all moves.</param>
    public void IterateOverMoves(Action<MoveData> callback, int maxMoves)
    {
        Reset();
        while (NextRecord is { } move && (maxMoves < 0 || move.MoveIndex < maxMoves) && ReplayMove(move) is null)
            callback(move);
    }

    /// <summary>Applies the record of the next turn with its power-up steps.</summary>
    public bool ApplyMove(MoveData move)
    {
        CheckBoostsOfNewTurn();
        foreach (var rule in RelevantRules(SimulationRuleFeature.ModifyMove))
            move = rule.ModifyMove(this, move);

        var steps = MoveUtils.GetPartialMovesForIndex(move.Data, move.MoveIndex);
        if (
            !ApplySteps(MoveUtils.GetPreMovePartialMoves(steps), ApplyPreMovePartialMove)
            || !ApplyTurn(move)
            || !ApplySteps(MoveUtils.GetPostMovePartialMoves(steps), ApplyPostMovePartialMove)
        )
            return false;
        _lastPartialMoveIndex = -1;
        return true;
    }

    /// <summary>Counts an applied step; after a whole turn the next player is to move.</summary>
    public void AdvanceMove(bool partial)
    {
        LastMoveIndex++;
        if (partial)
            _lastPartialMoveIndex++;
        else
        {
            _lastPartialMoveIndex = -1;
            LastTurnIndex++;
            UserWhoseTurnItIs = (UserWhoseTurnItIs + 1) % PlayerCount;
        }
        BoardChecksum = CalculateChecksum();
    }

    private bool StepToLastMove(bool isRetry)
    {
        if (isRetry || !_initialized || IsOutOfSync)
            Reset();
        var moveIndexBefore = LastMoveIndex;
        while (NextRecord is { } move)
        {
            if (ReplayMove(move) is not { } reason)
                continue;
            if (!isRetry)
                return StepToLastMove(isRetry: true);
            SetOutOfSync(reason);
            return false;
        }
        if (!ApplySteps(StepsOfTurnInProgress, ApplyPreMovePartialMove))
            return false;
        if (LastTurnIndex < Game.GetNumberOfMoves() - 1)
            SetOutOfSync($"Missing moves. Simulated {LastTurnIndex + 1} moves, but game has {Game.GetNumberOfMoves()}");
        return !IsOutOfSync && LastMoveIndex > moveIndexBefore;
    }

    /// <summary>Applies a move and compares the position with its record.</summary>
    /// <returns>Why the two do not fit, or null.</returns>
    private string? ReplayMove(MoveData move)
    {
        if (!ApplyMove(move))
            return $"Move (id {move.Id}) could not be applied";
        return ChecksumMatches(move.BoardChecksum)
            ? null
            : $"Checksums do not match: Current Checksum: {BoardChecksum} New Checksum: {move.BoardChecksum}. game: {Game.Id} move: {move.Id}.";
    }

    private bool ApplySteps(
        IReadOnlyList<PartialMoveData>? steps,
        Func<PartialMoveData, bool> apply,
        int lastMoveIndex = int.MaxValue
    )
    {
        for (var i = _lastPartialMoveIndex + 1; i < (steps?.Count ?? 0) && LastMoveIndex < lastMoveIndex; i++)
            if (!apply(steps![i]))
                return false;
        return true;
    }

    private bool ApplyTurn(MoveData move)
    {
        if (move.IsSwap)
            return new SwapMove(move, this).Apply(this);
        if (move.IsResign)
        {
            _isAutoResign = move.IsAutoResign;
            _gameOver = true;
            return new ResignMove(move, this).Apply(this);
        }
        if (move.IsGameOver || move.IsDraw)
        {
            // Before the turn counts, as on the device that wrote the record.
            CheckAndMarkGameAsOver();
            MakeGameOverMove();
            return true;
        }
        if (move.IsDecline)
        {
            MakeDeclineMove(GetPlayerIndexFromMove(move));
            return true;
        }
        return move.IsPass ? new PassMove().Apply(this) : new NormalMove(move, this).Apply(this);
    }

    private int GetPlayerIndexFromMove(MoveData move)
    {
        var users = Game.Users;
        for (var player = 0; player < users.Count; player++)
            if (users[player].HqxId == move.UserId)
                return player;

        LeaveBreadcrumb(
            "ERROR",
            ("stack", "GameSimulation.GetPlayerIndexFromMove"),
            ("message", "Detected an invalid userId"),
            ("gameId", Game.Id),
            ("creatorUserId", Game.CreatedByUserId),
            ("moveIf", move.Id),
            ("userId", move.UserId)
        );
        Assert(false, $"Unknown move->getUserId(): {move.UserId}");
        LogInfo(
            "Simulation::GetPlayerIndexFromMove - Detected an invalid userId. cppLXGame->gameId ({0}) cppLXGame->creatorId ({1}) move->moveId ({2}) move->getUserId  ({3})",
            Game.Id,
            Game.CreatedByUserId,
            move.Id,
            move.UserId
        );
        return 0;
    }
}
