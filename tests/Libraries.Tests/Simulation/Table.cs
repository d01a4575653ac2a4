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

    public Table(GameRecord record, params string[] words)
    {
        Record = record;
        var wordsLanguage = MoveUtils.ShouldApplyGBUSTileMapping(record) ? LocaleCode.EN : record.Language;
        Simulation = new GameSimulation(
            record,
            Dictionaries.Of(wordsLanguage, words),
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

    public GameRecord Record { get; }
    public GameSimulation Simulation { get; }
    public string? OutOfSyncReason { get; private set; }

    public static GameRecord NewRecord(
        GameType gameType = GameType.Classic,
        GameRecordData? data = null,
        LocaleCode language = LocaleCode.EN
    ) =>
        new([Ann, Ben], localPlayer: Ann)
        {
            Id = 7,
            GameType = gameType,
            Language = language,
            RandomSeed = 1,
            GameData = data ?? new GameRecordData(),
        };

    /// <summary>
    /// A game whose tiles come in this order: Ann's rack, Ben's, then what the players draw. A letter that the bag no
    /// longer holds gives a blank: the second Z is one.
    /// </summary>
    public static Table Dealt(
        string letters,
        GameType gameType = GameType.Classic,
        GameRecordData? data = null,
        LocaleCode language = LocaleCode.EN
    )
    {
        data ??= new GameRecordData();
        var deal = new RuleValues { InsertFirst = true, Letters = [.. letters.Select(letter => $"{letter}")] };
        data.ExtraRules = [new GameRule { FixedTileBagRule = deal }, .. data.ExtraRules ?? []];
        data.Rules ??= [];
        return new Table(NewRecord(gameType, data, language));
    }

    public string Rack(int player) => Simulation.GetTileRackForPlayer(player).GetDebugString();

    /// <summary>Tiles of the rack for the squares of a word that are still free; a blank plays a small letter.</summary>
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
            pieces.Add(new TileMove(GameboardTile.Duplicate(tile), coord, i));
            pieces[^1].Tile.LetterIndex = letter;
        }
        return pieces;
    }

    /// <summary>Plays a word and keeps the move in the record.</summary>
    public GameSimulation.NormalMove Play(string word, int x, int y, bool down = false)
    {
        var move = new GameSimulation.NormalMove(Stage(word, x, y, down), Mover, new Dictionary<string, string>());
        Assert.True(move.Apply(Simulation), OutOfSyncReason);
        Record.Moves.Add(move.CreateMoveData(Simulation));
        return move;
    }

    public void Pass()
    {
        var move = new GameSimulation.PassMove();
        move.Apply(Simulation);
        Record.Moves.Add(move.CreateMoveData(Simulation));
    }

    /// <summary>Swaps the first tiles of the rack.</summary>
    public void Swap(int count)
    {
        var rack = Simulation.GetTileRackForPlayer(Simulation.UserWhoseTurnItIs);
        var move = new GameSimulation.SwapMove(rack.Tiles.Take(count));
        Assert.True(move.Apply(Simulation), OutOfSyncReason);
        Record.Moves.Add(move.CreateMoveData(Simulation));
    }

    public void Resign()
    {
        var move = new GameSimulation.ResignMove(Simulation);
        move.Apply(Simulation);
        Record.Moves.Add(move.CreateMoveData(Simulation));
    }

    private HqxId Mover => Simulation.UserWhoseTurnItIs == 0 ? Ann : Ben;
}
