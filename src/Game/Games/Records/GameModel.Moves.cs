using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record;
using Lexaloo.Wire;

namespace Lexaloo.Game;

// Its moves: the back end's, and those that are on their way.
public sealed partial class GameModel
{
    /// <summary>Whether there is a place for a single move: in the list, or right behind it.</summary>
    public bool CanAdd(MoveData move) => move.MoveIndex >= 0 && move.MoveIndex <= Moves.Count;

    public void AddMove(MoveData move)
    {
        // A game ends only once no more moves are offered in it. The data that say so may come later.
        if (move.IsGameOver || move.IsDraw)
            FindMoveCountRule(GameData)?.GameOverDelay = 0;
        Place(move);
        RecalculateScores();
    }

    /// <summary>Whether all moves that the back end counts are there.</summary>
    public bool HasAllMoves() =>
        Moves.Count >= ServerMovesCount && Moves.Take(ServerMovesCount).All(static move => move is { Id: not 0 });

    /// <summary>The back end may count fewer in an older answer, but never has fewer than it gave.</summary>
    public void CountServerMoves(int told) =>
        ServerMovesCount = Math.Max(told, Moves.Count(move => move is { Id: > 0 }));

    public void RecalculateScores()
    {
        _scores.Clear();
        foreach (var move in Moves.OfType<MoveData>())
            _scores[move.UserId] = _scores.GetValueOrDefault(move.UserId) + move.Points;
    }

    public void AddPendingPartialMove(PendingPartialMoveData step) => PendingPartialMoves.Add(step);

    public void RemoveFromPendingMoveData(int moveIndex, int partialMoveIndex) =>
        PendingPartialMoves.RemoveAll(step => step.MoveIndex == moveIndex && step.PartialMoveIndex == partialMoveIndex);

    /// <summary>The back end has those steps now.</summary>
    public void ClearAcknowledgedPartialPendingMove(IntermediateStateModel? state)
    {
        foreach (var step in state?.PartialMoves ?? [])
            if (
                MoveUtils.ExtractMoveAndPartialMoveNumbersFromPartialMoveId(
                    step.Id,
                    out var moveIndex,
                    out var partialMoveIndex
                )
            )
                RemoveFromPendingMoveData(moveIndex, partialMoveIndex);
    }

    /// <summary>A step counts now, also for the word that was played after it.</summary>
    /// <param name="told">The turn as the back end has it; none in a game that it doesn't follow.</param>
    public void ConfirmPartialMove(PendingPartialMoveData pending, IntermediateStateModel? told)
    {
        PendingPartialMoves.Remove(pending);
        ClearAcknowledgedPartialPendingMove(told);
        var word = Moves.Find(move => move.IsPending() && move.MoveIndex == pending.MoveIndex);
        if (word?.Data is { } data)
        {
            var steps = MoveUtils.SelectMoveIndex(told?.PartialMoves, pending.MoveIndex) ?? [];
            ForgetNewTiles(steps);
            data.PartialMoves = [.. steps, .. (data.PartialMoves ?? []).Skip(steps.Count)];
        }
        else
            GameData.IntermediateState = told
                ?? new()
                {
                    UserId = LocalPlayer?.HqxId ?? default,
                    MoveIndex = pending.MoveIndex,
                    PartialMoves = [.. GameData.IntermediateState?.PartialMoves ?? [], pending.PartialMoveData],
                };
    }

    /// <summary>Gives a finished turn the steps that belong to it, which a replay finds only there.</summary>
    public void MoveIntermediateStatePartialMoves(MoveData move)
    {
        var confirmed = this.GetPartialMovesList(move.MoveIndex) ?? [];
        ForgetNewTiles(confirmed);
        PartialMoveData[] steps =
        [
            .. move.Data?.PartialMoves ?? [],
            .. confirmed,
            .. PendingPartialMoves.Where(step => step.MoveIndex == move.MoveIndex).Select(step => step.PartialMoveData),
        ];
        if (steps.Length > 0)
            (move.Data ??= new()).PartialMoves = steps;
        GameData.IntermediateState = null;
    }

    private static void ForgetNewTiles(IEnumerable<PartialMoveData> steps)
    {
        foreach (var step in steps)
            step.Metadata?.NewTileIds = null;
    }

    private void MergeMoves(IReadOnlyList<MoveData?> moves, int told)
    {
        var isSound = true;
        foreach (var move in moves.OfType<MoveData>())
        {
            if (move.MoveIndex >= 0 && move.MoveIndex < told)
                Place(move);
            else
                isSound = false;
        }
        CountServerMoves(told);
        RecalculateScores();
        if (!isSound)
            MarkOutOfSync(GameOOSStatus.MissingMoves, "move index out of range");
        else if (HasAllMoves())
            SetSynced();
    }

    private void Place(MoveData move)
    {
        while (move.MoveIndex >= Moves.Count)
            Moves.Add(null);
        var before = Moves[move.MoveIndex];
        Moves[move.MoveIndex] = move;
        // Who gives up needs no turn for it: it waits behind what was played meanwhile.
        if (before is { IsResign: true } && before.IsPending() && !HasGameEndingMove)
        {
            before.MoveIndex++;
            Place(before);
        }
    }

    /// <summary>Nothing counts that was played here after a move that doesn't.</summary>
    public void DropUnsentMoves()
    {
        PendingPartialMoves.Clear();
        for (var i = 0; i < Moves.Count; i++)
            if (Moves[i].IsPending())
                Moves[i] = null;
    }

    private void TrimMoves()
    {
        while (Moves is [.., null])
            Moves.RemoveAt(Moves.Count - 1);
    }
}
