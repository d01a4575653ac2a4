using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record.Plain;

namespace Lexaloo.Tests.Simulation;

/// <summary>A game between Ann, who sits at this device and begins, and Ben. What they play is kept in its record.</summary>
internal sealed class Table
{
    public static readonly HqxId Ann = new(11);
    public static readonly HqxId Ben = new(22);

    public Table(GameRecord record)
    {
        Record = record;
        Simulation = new GameSimulation(
            record,
            Dictionaries.Of(MoveUtils.ShouldApplyGBUSTileMapping(record) ? LocaleCode.EN : record.Language),
            Dictionaries.Language(record.Language)
        );
        Simulation.BreadcrumbEventHandle += (_, breadcrumb) =>
        {
            if (breadcrumb.Title == "GameSimulation.SetOutOfSync")
                OutOfSyncReason = (string?)breadcrumb.Details["reason"];
        };
        Simulation.Init();
        Simulation.StepToLastMove();
    }

    /// <summary>A game whose tiles come in this order: Ann's rack, Ben's, then what the players draw.</summary>
    public static Table Dealt(string letters, GameType gameType = GameType.Classic, GameRecordData? data = null)
    {
        data ??= new GameRecordData();
        data.Rules ??= [];
        data.Rules =
        [
            new GameRule { FixedTileBagRule = new RuleValues { Letters = [.. letters.Select(letter => $"{letter}")] } },
            .. data.Rules,
        ];
        return new Table(NewRecord(gameType, data));
    }

    public GameRecord Record { get; }
    public GameSimulation Simulation { get; }
    public string? OutOfSyncReason { get; private set; }

    public static GameRecord NewRecord(GameType gameType = GameType.Classic, GameRecordData? data = null) =>
        new([Ann, Ben], localPlayer: Ann)
        {
            Id = 7,
            GameType = gameType,
            RandomSeed = 1,
            GameData = data ?? new GameRecordData(),
        };

    /// <summary>Tiles of the rack for the squares of a word that are still free; a small letter is played by a blank.</summary>
    public List<TileMove> Stage(string word, int x, int y, bool down = false)
    {
        var tiles = Simulation.GetTileRackForPlayer(Simulation.UserWhoseTurnItIs).Tiles.ToList();
        var pieces = new List<TileMove>();
        for (var i = 0; i < word.Length; i++)
        {
            var coord = down ? new Coord(x, y + i) : new Coord(x + i, y);
            if (Simulation.IsOccupied(coord))
                continue;
            var letter = Simulation.LocLanguage.GetLetterByText(word[i])!.WordIndex;
            var tile = tiles.Find(tile => char.IsLower(word[i]) ? tile.IsBlankTile : tile.LetterIndex == letter)!;
            tiles.Remove(tile);
            tile.LetterIndex = letter;
            pieces.Add(new TileMove(tile, coord, i));
        }
        return pieces;
    }

    /// <summary>Plays a word and keeps the move in the record.</summary>
    public GameSimulation.NormalMove Play(string word, int x, int y, bool down = false)
    {
        var mover = Simulation.UserWhoseTurnItIs == 0 ? Ann : Ben;
        var move = new GameSimulation.NormalMove(Stage(word, x, y, down), mover, new Dictionary<string, string>());
        Assert.True(move.Apply(Simulation), OutOfSyncReason);
        Record.Moves.Add(move.CreateMoveData(Simulation));
        return move;
    }
}
