using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>How far a player is with the puzzle of a day.</summary>
/// <param name="Finished">In seconds of Unix time; 0 before.</param>
/// <param name="WasMember">Whether he was in a club then.</param>
internal sealed record PlayedPuzzle(
    DateTimeOffset Day,
    GuildsDailyPuzzleGameState State,
    List<GuildsDailyPuzzleMoveData> Moves,
    bool HasBoughtRow,
    long Finished,
    bool WasMember
)
{
    public int Rows => PuzzleBoard.Rows + (HasBoughtRow ? 1 : 0);

    public bool IsOver => State is GuildsDailyPuzzleGameState.Win or GuildsDailyPuzzleGameState.Loss;

    public IEnumerable<string> Guesses =>
        Moves.Where(static move => move.Type.Value == GuildsDailyPuzzleMoveType.Move).Select(static move => move.Data!);

    public int Stars => State == GuildsDailyPuzzleGameState.Win ? PuzzleBoard.StarsFor(Guesses.Count() - 1) : 0;
}
