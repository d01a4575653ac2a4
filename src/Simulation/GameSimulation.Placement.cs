using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Simulation;

/// <summary>The checks of staged tiles before they are played.</summary>
public sealed partial class GameSimulation
{
    /// <summary>Whether the tiles lie where a move may; they are sorted along their line on the way.</summary>
    public StagedMoveState CheckValidPlacement(List<TileMove> pieces)
    {
        if (pieces.Count == 0)
            return StagedMoveState.ErrorNoTilesPlayed;
        if (!IsOccupied(CenterCoord))
        {
            if (!pieces.Exists(piece => piece.Coord == CenterCoord))
                return StagedMoveState.ErrorCenterNotOccupied;
            if (pieces.Count == 1)
                return StagedMoveState.ErrorOneTileWord;
        }

        var isVertical = pieces.TrueForAll(piece => piece.X == pieces[0].X);
        if (!isVertical && !pieces.TrueForAll(piece => piece.Y == pieces[0].Y))
            return StagedMoveState.ErrorTilesNotInALine;
        if (!pieces.Exists(piece => piece.Coord == CenterCoord || HasOccupiedNeighbour(piece.Coord)))
            return StagedMoveState.ErrorNewTilesDontTouchOldOnes;

        pieces.Sort((left, right) => (left.X + left.Y).CompareTo(right.X + right.Y));
        if (HasGap(pieces, isVertical ? Coord.Down : Coord.Right))
            return StagedMoveState.ErrorGapInWord;
        if (pieces.Find(piece => IsOccupied(piece.Coord)) is not { } misplaced)
            return StagedMoveState.ValidPlacement;

        Assert(
            false,
            $"Simulation::AreAllPiecesInEmptySpaces - tile[id = {misplaced.Tile.TileBagIndex}] at position {misplaced.X}, {misplaced.Y} occupied with tile {GetTileOnBoard(misplaced.Coord).TileBagIndex}"
        );
        return StagedMoveState.ErrorTilesOnOccupiedSpace;
    }

    /// <summary>Fills <paramref name="words"/> with the words that the tiles form and the dictionary lacks.</summary>
    public void GetInvalidWords(IReadOnlyList<TileMove> pieceMoves, List<string> words) =>
        ComputeWordList(WordListType.WordListInvalidWords, pieceMoves, words);

    /// <summary>Fills <paramref name="words"/> with all words that the tiles form; ask for the invalid ones first.</summary>
    public void GetValidWords(IReadOnlyList<TileMove> pieceMoves, List<string> words) =>
        ComputeWordList(WordListType.WordListAll, pieceMoves, words);

    /// <summary>Fills <paramref name="words"/> with the words that the tiles form, the main word first.</summary>
    public void ComputeWordList(WordListType type, IReadOnlyList<TileMove> pieceMoves, List<string> words)
    {
        var board = new BoardState(BoardState);
        foreach (var piece in pieceMoves)
        {
            if (board.IsOccupied(piece.Coord))
            {
                SetOutOfSync("board space is not empty");
                return;
            }
            board.SetTile(piece);
        }

        // Every tile of a move repeats its main word, so the word with the most copies is the main one.
        var formed =
            from piece in pieceMoves
            from isHorizontal in (bool[])[true, false]
            let coords = board.GetCoordsFormingWordAt(piece.Coord, isHorizontal)
            where coords.Count >= 2
            select board.GetWordFromCoords(coords);
        var copies = formed.Where(word => ShouldAddWordToList(type, word)).GroupBy(word => word).ToList();
        if (copies.MaxBy(word => word.Count()) is not { } main)
            return;
        (copies[copies.IndexOf(main)], copies[0]) = (copies[0], main);
        words.AddRange(copies.Select(word => word.Key));
    }

    public bool ShouldAddWordToList(WordListType type, string word) =>
        type == WordListType.WordListAll || IsValidWord(word) == (type == WordListType.WordListValidWords);

    /// <summary>The word is in the dictionary.</summary>
    public bool IsValidWord(string word)
    {
        var letters = new LocWord(LocLanguage);
        letters.InitFromText(word);
        return LocDictionary.HasIndexedWord(letters);
    }

    private bool HasOccupiedNeighbour(Coord coord) =>
        IsOccupied(coord + Coord.Left)
        || IsOccupied(coord + Coord.Right)
        || IsOccupied(coord + Coord.Up)
        || IsOccupied(coord + Coord.Down);

    private bool HasGap(List<TileMove> sortedPieces, Coord step)
    {
        var end = sortedPieces[^1].Coord + step;
        var occupied = 0;
        for (var coord = sortedPieces[0].Coord; coord != end; coord += step)
            if (IsOccupied(coord))
                occupied++;
        return occupied + sortedPieces.Count < (end - sortedPieces[0].Coord).Manhattan();
    }
}
