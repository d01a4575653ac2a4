using Lexaloo.Simulation.Board;
using Newtonsoft.Json;

namespace Lexaloo.Events;

/// <summary>A word search, and what the player has found of it.</summary>
public sealed class WordSearchBoardModel
{
    private IReadOnlyList<HighlightedWordModel>? _allWords;

    /// <summary>Its day, as the back end names it.</summary>
    public string Id { get; set; } = "";

    public string CategoryName { get; set; } = "";

    /// <summary>None for the usual colours.</summary>
    public string ColorThemeKey { get; set; } = "";

    /// <summary>None for the usual ground.</summary>
    public string ImageThemeKey { get; set; } = "";

    public List<string> WordsToFind { get; set; } = [];

    /// <summary>The letters, line by line.</summary>
    public List<string> Rows { get; set; } = [];

    public List<HighlightedWordModel> WordsFound { get; set; } = [];

    public List<WordSearchHint> HintData { get; set; } = [];

    public long TimeSpentOnPuzzle { get; set; }

    [JsonIgnore]
    public IReadOnlyList<HighlightedWordModel> AllWordsCoordinates => _allWords ??= WordSearchHelper.FindAllWords(this);

    [JsonIgnore]
    public IEnumerable<HighlightedWordModel> WordsLeftToFind =>
        AllWordsCoordinates
            .Where(word => WordsFound.TrueForAll(found => found.Word != word.Word))
            .DistinctBy(static word => word.Word);

    [JsonIgnore]
    public bool IsSolved => WordsFound.Count > 0 && !WordsLeftToFind.Any();

    /// <summary>The letters that a hint can still show.</summary>
    [JsonIgnore]
    public IReadOnlyList<(HighlightedWordModel Word, int Index)> ListHelperHints =>
        [
            .. from word in WordsLeftToFind
            from index in Enumerable.Range(0, word.Word.Length)
            where HintData.Find(hint => hint.Word == word.Word)?.Indices.Contains(index) != true
            select (word, index),
        ];

    public bool Has(Coord cell) => cell.Y >= 0 && cell.Y < Rows.Count && cell.X >= 0 && cell.X < Rows[cell.Y].Length;
}
