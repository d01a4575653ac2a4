using Lexaloo.Simulation.Board;

namespace Lexaloo.Simulation.WordWheel;

/// <summary>
/// A grid of crossing words that hide in the letters of the first. What was played leads to the same state on each device
/// and at the back end.
/// </summary>
/// <param name="placements">
/// The first has all letters of the wheel. Of words of one length, those that more people know come first.
/// </param>
/// <param name="isWord">Whether a word that isn't in the grid counts.</param>
public sealed class WordWheelState(IReadOnlyList<WheelPlacement> placements, Func<string, bool> isWord)
{
    private readonly HashSet<string> _found = [];
    private readonly HashSet<Coord> _filled = [];

    /// <summary>All squares, with their letters.</summary>
    public IReadOnlyDictionary<Coord, char> Cells { get; } =
        placements
            .SelectMany(static word => word.Cells.Zip(word.Word))
            .DistinctBy(static cell => cell.First)
            .ToDictionary(static cell => cell.First, static cell => cell.Second);

    public string Letters => placements[0].Word;

    /// <summary>One that every player finds.</summary>
    public string ShortestWord { get; } = placements.MinBy(static word => word.Word.Length)!.Word;

    public int WordCount => placements.Count;

    public IReadOnlyCollection<Coord> Filled => _filled;

    public IEnumerable<Coord> Hidden => Cells.Keys.Where(cell => !_filled.Contains(cell));

    public bool IsComplete => _filled.Count == Cells.Count;

    /// <summary>Words that aren't in the grid. Each has shown a letter.</summary>
    public IEnumerable<string> BonusWords => _found.Where(word => Find(word) is null);

    /// <summary>Letters that may still be shown for words beyond the grid.</summary>
    public int UnusedRewards { get; private set; }

    /// <summary>Words of the grid that were played.</summary>
    public IEnumerable<string> WordsOnBoard => _found.Where(word => Find(word) is not null);

    /// <summary>Full ones that lead through the square, first the one across.</summary>
    public IEnumerable<string> WordsAt(Coord cell) =>
        placements
            .Where(word => word.Cells.Contains(cell) && word.Cells.All(_filled.Contains))
            .OrderByDescending(static word => word.IsAcross)
            .Select(static word => word.Word);

    /// <returns>None for a word beyond the grid.</returns>
    public IEnumerable<Coord> CellsOf(string word) => Find(word)?.Cells ?? [];

    /// <summary>What the word would be, without playing it.</summary>
    public WheelMoveStatus Test(string word) =>
        word.Length < ShortestWord.Length ? WheelMoveStatus.Short
        : _found.Contains(word) ? WheelMoveStatus.Repeat
        : Find(word) is not null ? WheelMoveStatus.OnBoard
        : IsInWheel(word) && isWord(word) ? WheelMoveStatus.Bonus
        : WheelMoveStatus.Invalid;

    public WheelMoveStatus Play(string word)
    {
        var status = Test(word);
        if (status is not (WheelMoveStatus.OnBoard or WheelMoveStatus.Bonus))
            return status;
        _found.Add(word);
        if (Find(word) is { } place)
            _filled.UnionWith(place.Cells);
        else
            UnusedRewards++;
        return status;
    }

    /// <summary>Shows a letter, for a word beyond the grid or a hint.</summary>
    /// <returns>False for what isn't hidden.</returns>
    public bool Reveal(Coord cell)
    {
        if (!Cells.ContainsKey(cell) || !_filled.Add(cell))
            return false;
        UnusedRewards = Math.Max(0, UnusedRewards - 1);
        return true;
    }

    private WheelPlacement? Find(string word) => placements.FirstOrDefault(one => one.Word == word);

    private bool IsInWheel(string word)
    {
        var left = Letters.ToList();
        return word.All(left.Remove);
    }
}
