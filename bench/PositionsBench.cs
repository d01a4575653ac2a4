using System.Diagnostics;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Search;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Bench;

/// <summary>
/// Checks and times the move generator on a file of English positions, one a line: the board's rows split by /
/// (. empty, capital a tile, lower case a blank), the rack (? a blank), distinct placements, best score.
/// </summary>
public static class PositionsBench
{
    private const int Rounds = 25;

    public static void Run(string[] files)
    {
        var content = new DictionaryFolder(Path.Combine(ContentFolder(), "dictionaries"));
        var dictionary = new LocDictionaryLoaderJson(LocaleCode.EN, 0, content).LoadAsync().Result!;
        foreach (var file in files)
            Run(File.ReadLines(file).Where(line => line.Length > 0 && line[0] != '#'), dictionary);
    }

    private static void Run(IEnumerable<string> lines, LocDictionary dictionary)
    {
        var finder = new WordFinder(dictionary, GameSpecUtils.GetDefaultGameSpec(GameType.Classic)!);
        var positions = lines.Select(line => new Position(line, dictionary.GetLocLanguage())).ToList();
        foreach (var position in positions)
            position.Check(finder);

        // Every round goes through all positions, so that none is timed with its own data still at hand.
        for (var round = 0; round < Rounds; round++)
            foreach (var position in positions)
                position.Time(finder);
        foreach (var blanks in positions.GroupBy(position => position.Blanks).OrderBy(group => group.Key))
        {
            var times = blanks.Select(position => Median(position.Times)).ToList();
            Console.WriteLine($"blanks {blanks.Key}: {times.Count} positions, median {Median(times):0} us");
        }
    }

    private static double Median(List<double> values) => values.Order().ElementAt(values.Count / 2);

    private static string ContentFolder()
    {
        var folder = AppContext.BaseDirectory;
        while (!Directory.Exists(Path.Combine(folder, "content", "dictionaries")))
            folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("The content is not built.");
        return Path.Combine(folder, "content");
    }

    private sealed class Position
    {
        private readonly string _line;
        private readonly BoardState _board;
        private readonly LetterBagState _rack;

        public Position(string line, LocLanguage language)
        {
            _line = line;
            var fields = line.Split(' ');
            var rows = fields[0].Split('/');
            _board = new BoardState(rows[0].Length, rows.Length, language);
            _rack = new LetterBagState(language);
            var id = 0;
            for (var y = 0; y < rows.Length; y++)
            for (var x = 0; x < rows[y].Length; x++)
                if (rows[y][x] != '.')
                    _board.SetTile(new TileMove(TileOf(rows[y][x], language, id++), new Coord(x, y), -1));
            foreach (var letter in fields[1])
                _rack.AddTile(TileOf(letter, language, id++));
        }

        public int Blanks => _rack.Tiles.Count(tile => tile.IsBlankTile);
        public List<double> Times { get; } = [];

        public void Check(WordFinder finder)
        {
            var moves = new AllMovesCollector();
            finder.FindAllPossibleMoves(_board, _rack, moves);
            var placements = moves.Moves.Select(PlacementOf).Distinct().Count();
            var best = moves.Moves.Count == 0 ? 0 : moves.Moves[0].Score;
            if (!_line.EndsWith($" {placements} {best}"))
                Console.WriteLine($"found {placements} placements, best {best}, where it says {_line}");
        }

        public void Time(WordFinder finder)
        {
            var start = Stopwatch.GetTimestamp();
            finder.FindAllPossibleMoves(_board, _rack, new AllMovesCollector());
            Times.Add(Stopwatch.GetElapsedTime(start).TotalMicroseconds);
        }

        private static string PlacementOf(PossibleMove move) =>
            string.Join(' ', move.TileMoves.Select(tile => $"{tile.Coord}{tile.Tile.LetterIndex}"));

        private static GameboardTile TileOf(char letter, LocLanguage language, int id) =>
            letter == '?' ? new GameboardTile(id, language.GetBlankLetter().WordIndex, 0)
            : language.GetLetterByText(letter) is not { } found ? throw new InvalidDataException($"No letter {letter}.")
            : new GameboardTile(id, found.WordIndex, char.IsLower(letter) ? 0 : found.Points);
    }
}
