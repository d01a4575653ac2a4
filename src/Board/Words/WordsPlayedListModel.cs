namespace Lexaloo.Board;

public sealed record WordsPlayedListModel(WordsPlayedListType Type, IReadOnlyList<WordsPlayedListItem> Value)
    : IItemizedSection
{
    public string CellType => Type.ToString();

    public int Count() => Value.Count;

    public object? GetItemAtIndex(int index)
    {
        if (index >= 0 && index < Value.Count)
            return Value[index];
        Log<WordsPlayedListModel>.Error(
            "Requesting invalid index {0} in SearchResults of length {1}",
            index,
            Value.Count
        );
        return null;
    }
}
