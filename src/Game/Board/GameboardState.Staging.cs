using Lexaloo.Common.Events;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Search;

namespace Lexaloo.Game;

/// <summary>What lies on the board and isn't played yet.</summary>
public sealed partial class GameboardState
{
    private bool _isFirstTileLaid;

    /// <summary>Lays a word that was found for this rack, in place of what lies there.</summary>
    public void LayWord(PossibleMove word)
    {
        RecallTiles(isLocalPlayerAction: true);
        foreach (var piece in word.TileMoves)
            LayTile(piece);
    }

    /// <summary>A blank gets its letter.</summary>
    public void LayTile(TileMove piece)
    {
        var tile = Array.FindIndex(Tiles, one => one.Value.Tile?.TileBagIndex == piece.Tile.TileBagIndex);
        if (tile >= 0)
            MoveTileToBoard(
                tile,
                piece.Coord,
                autoZoomInGameboardPos: false,
                piece.Tile.IsBlankTile ? piece.Tile.LetterIndex : null
            );
    }

    /// <summary>The player adds the others.</summary>
    public void LayFirstTile(TileMove piece)
    {
        LayTile(piece);
        _isFirstTileLaid = true;
    }

    public List<TileMove> GetStagedMove() =>
        [
            .. from state in States
            where state is { BoardPosition: not null, Tile: not null }
            select new TileMove(state.Tile!, state.BoardPosition!.Value, wordIndex: -1),
        ];

    /// <summary>There is no word yet: the player is choosing the letter of a blank, or has only the first tile.</summary>
    public bool IsWordUnfinished =>
        IsOnlyFirstTileLaid
        || States.Any(state =>
            state is { IsOnBoard: true, Tile: { IsBlankTile: true } blank }
            && blank.LetterIndex == BlankLetter.WordIndex
        );

    /// <summary>It was laid for him, and he has laid none since.</summary>
    public bool IsOnlyFirstTileLaid => _isFirstTileLaid && NumTilesOnBoard == 1;

    public StagedMoveState GetStagedMoveState() => Simulation.CheckValidPlacement(GetStagedMove());

    public int GetStagedMoveScore() => ComputeStagedMove().MoveScore;

    /// <summary>The part of the staged score that abilities bring, with tiles or with words.</summary>
    public int GetStagedMoveBonus()
    {
        var move = ComputeStagedMove();
        return move.MoveScore
            - move.MoveScoreBeforeAnyPostMoveAbilities
            + GetStagedMove().Sum(static piece => piece.Tile.AbilityPoints);
    }

    /// <summary>The one by which the move will be known.</summary>
    public string GetStagedMainWord() => ComputeStagedMove().WordsFormed[0];

    public List<string> GetValidWords()
    {
        var words = new List<string>();
        Simulation.GetValidWords(GetStagedMove(), words);
        return words;
    }

    /// <param name="stagedMove">Other tiles than those that lie there.</param>
    public List<string> GetInvalidWords(IReadOnlyList<TileMove>? stagedMove = null)
    {
        var words = new List<string>();
        Simulation.GetInvalidWords(stagedMove ?? GetStagedMove(), words);
        return words;
    }

    /// <summary>The run of tiles through a square, in reading order; from a free square the run right behind it.</summary>
    public List<Coord> GetCoordsFormingWordAt(Coord point, bool isHorizontal)
    {
        var step = isHorizontal ? Coord.Right : Coord.Down;
        while (IsBoardSpaceOccupied(point))
            point -= step;
        var coords = new List<Coord>();
        for (point += step; IsBoardSpaceOccupied(point); point += step)
            coords.Add(point);
        return coords;
    }

    /// <summary>The squares of the main word of a move. A single tile belongs to the longer one.</summary>
    public List<Coord> GetCoordsOfMove(IReadOnlyList<TileMove> tiles)
    {
        if (tiles.Count == 0)
            return [];
        var across = GetCoordsFormingWordAt(tiles[^1].Coord, isHorizontal: true);
        var down = GetCoordsFormingWordAt(tiles[^1].Coord, isHorizontal: false);
        var isVertical = tiles.Count > 1 ? tiles[0].X == tiles[1].X : across.Count < down.Count;
        return isVertical ? down : across;
    }

    /// <summary>Says so when other tiles are laid out than the last time.</summary>
    /// <returns>Whether it said so.</returns>
    public bool CheckForStagedMoveChange(bool forceSendEvent)
    {
        var staged = GetStagedMove();
        var state = Simulation.CheckValidPlacement(staged);
        var invalidWords = state == StagedMoveState.ValidPlacement ? GetInvalidWords(staged).Count : 0;
        var (old, now) = (_prevStagedMoveInfo, new StagedMoveInfo(staged, state, invalidWords));
        _prevStagedMoveInfo = now;
        var isSame = old.StagedMove.SequenceEqual(staged);
        IsWordConfirmed &= isSame;
        if (!forceSendEvent && isSame)
            return false;
        GameEventBus.Instance.Dispatch(new GameboardStagedMoveUpdatedEvent(old, now, IsTileDragging));
        return true;
    }

    private GameSimulation.NormalMove ComputeStagedMove()
    {
        var move = new GameSimulation.NormalMove(GetStagedMove());
        move.Compute(Simulation, dryRun: true);
        return move;
    }
}
