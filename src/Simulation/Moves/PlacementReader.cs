/*
 * Turns a placing move's text into tiles on squares, checking it against the simulation as it
 * goes. Read first tests turn order and player, then walks the items along the main word;
 * ReadSquare handles one square and takes a second item for a blank's letter. The position and the
 * pieces live in fields that are not reset, so an instance serves one Read. The first fault ends
 * the walk, and Pieces then holds only the tiles before it.
 */
using Lexaloo.Simulation.Board;

namespace Lexaloo.Simulation.Moves;

/// <summary>Finds the tiles that a placing move's record names, and the squares where it puts them.</summary>
internal sealed class PlacementReader(MoveData record, GameSimulation simulation)
{
    public const string ExistingTile = "*";

    private const string UnsupportedLetter = "Detected an unsupported letter";

    private readonly List<TileMove> _pieces = [];
    private string[] _items = [];
    /// <summary>
    /// Counts items, not squares: ReadLetterOfBlank moves it on by one more while the coordinate
    /// stays.
    /// </summary>
    private int _item;

    /// <summary>The tiles read so far; they carry the letters that blanks stand for.</summary>
    public IReadOnlyList<TileMove> Pieces => _pieces;

    /// <returns>Why the record makes no sense, or null.</returns>
    public string? Read()
    {
        // With LastTurnIndex 4, only a record with index 5 is accepted.
        if (record.MoveIndex != simulation.LastTurnIndex + 1)
            return "Move index is not in sequence";
        if (!simulation.Game.IsParty && record.UserId != simulation.GetUserId(simulation.UserWhoseTurnItIs))
            return "User playing when it's not his turn";

        _items = simulation.ReadTileIds(record.Text);
        var coord = new Coord(record.FromX, record.FromY);
        // Equal columns mean a word running down, which also covers a record whose two ends are
        // the same square.
        var step =
            record.FromX == record.ToX ? Coord.Down
            : record.FromY == record.ToY ? Coord.Right
            : default;
        for (; _item < _items.Length; _item++, coord += step)
            if (ReadSquare(coord) is { } fault)
                return fault;
        return null;
    }

    private string? ReadSquare(Coord coord)
    {
        if (_items[_item] == ExistingTile)
            return simulation.IsOccupied(coord) ? null : "Connecting to existing tiles that are not valid on the board";

        if (MoveUtils.ParseTileId(_items[_item]) is not { } id)
        {
            simulation.Assert(
                false,
                $"Encountered a token that isnt a number, but we found '{_items[_item]}' in MoveIdx {record.MoveIndex} for game {simulation.Game.Id}."
            );
            return UnsupportedLetter;
        }
        var rack = simulation.GetTileRackForPlayer(simulation.UserWhoseTurnItIs);
        if (rack.TileById(id) is not { } tile)
        {
            ReportInvalidPiece(rack);
            return "Detected an invalid piece";
        }
        // The letter must be set before the TileMove is used, as its hash code includes the tile's
        // LetterIndex.
        if (tile.LetterIndex == simulation.LocLanguage.GetBlankLetter().WordIndex && !ReadLetterOfBlank(tile))
            return UnsupportedLetter;

        tile.UserId = record.UserId;
        tile.RoundPlayed = record.MoveIndex;
        // For a blank, _item already points at its letter: in "12,*,30,E" with 30 a blank, the
        // pieces get positions 0 and 3.
        _pieces.Add(new TileMove(tile, coord, _item));
        return null;
    }

    // The letter is an item of its own behind the blank's id.
    private bool ReadLetterOfBlank(GameboardTile tile)
    {
        // Steps on even if no letter follows; the bounds test then makes a blank at the end of the
        // text a fault. The item must be exactly one character and name a supported letter other
        // than the blank.
        _item++;
        if (
            _item < _items.Length
            && _items[_item] is [var text]
            && simulation.LocLanguage.GetLetterByText(text) is { IsBlankTile: false } letter
            && letter.IsSupported()
        )
        {
            tile.LetterIndex = letter.WordIndex;
            return true;
        }
        simulation.Assert(
            false,
            $"Encountered an unsupported letterIndex for LocLanguage '{simulation.LocLanguage.LanguageName}' in moveString: {string.Join(',', _items)}. MoveIdx {record.MoveIndex}"
        );
        return false;
    }

    private void ReportInvalidPiece(LetterBagState rack)
    {
        simulation.LeaveBreadcrumb(
            "ApplyMove - Detected an invalid piece.",
            ("creatorId", simulation.Game.CreatedByUserId),
            ("moveId", record.Id),
            ("moveText", record.Text),
            ("rack", rack.GetDebugString())
        );
        simulation.LogError(
            "ApplyMove - Detected an invalid piece. gameId ({0}) creatorId ({1}) moveId ({2}) moveText ({3}) moveIdx {4}",
            simulation.Game.Id,
            simulation.Game.CreatedByUserId,
            record.Id,
            record.Text,
            record.MoveIndex
        );
    }
}
