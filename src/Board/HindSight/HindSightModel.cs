using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Search;

namespace Lexaloo.Board;

/// <summary>Better words than the one that was played, which can't be played any more.</summary>
public sealed class HindSightModel
{
    private readonly BoardState _board;
    private readonly List<GameboardTile> _rack;
    private readonly int _played;
    private readonly string? _playedWord;

    /// <param name="simulation">After the player's move.</param>
    public HindSightModel(GameSimulation simulation)
    {
        _board = new BoardState(simulation.BoardState);
        _rack = [.. simulation.GetLocalPlayerTileRack().Tiles];
        (_played, _playedWord) = (
            simulation.LastTurnMoveHistory?.Score ?? 0,
            simulation.LastTurnMoveHistory?.MainWordMade
        );
    }

    /// <summary>The best one first.</summary>
    public List<PossibleMove> FilteredMoves { get; } = [];

    public HindSightResult ResultState { get; private set; }

    /// <param name="moves">All that there were, the best one first.</param>
    /// <param name="impolite">Words that stay out.</param>
    public void Calculate(IReadOnlyList<PossibleMove> moves, int maxMovesToShow, IReadOnlySet<string> impolite)
    {
        var better = moves.TakeWhile(move => move.Score > _played);
        FilteredMoves.AddRange(
            better
                .Where(move => move.LocalizedWord != _playedWord && !IsStillPlayable(move))
                .Where(move => !impolite.Contains(move.LocalizedWord))
                .DistinctBy(static move => move.LocalizedWord)
                .Take(Math.Max(maxMovesToShow, 1))
        );
        ResultState =
            FilteredMoves.Count > 0 ? HindSightResult.Valid
            : moves.Count > 0 && moves[0].Score > _played ? HindSightResult.NoMoves
            : HindSightResult.PlayedHighest;
    }

    /// <summary>With the tiles that the player has now. A blank stands for any letter that he lacks.</summary>
    private bool IsStillPlayable(PossibleMove move)
    {
        List<byte> letters = [.. _rack.Where(static tile => !tile.IsBlankTile).Select(static tile => tile.LetterIndex)];
        var blanks = _rack.Count - letters.Count;
        return move.TileMoves.All(piece =>
            _board.IsOccupied(piece.Coord)
                ? _board.GetTile(piece.Coord).LetterIndex == piece.Tile.LetterIndex
                : letters.Remove(piece.Tile.LetterIndex) || blanks-- > 0
        );
    }
}
