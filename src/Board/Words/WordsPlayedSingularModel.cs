namespace Lexaloo.Board;

public sealed record WordsPlayedSingularModel(WordsPlayedListType Type, WordsPlayedListItem? Value) : ISection
{
    public string CellType => Type.ToString();
}
