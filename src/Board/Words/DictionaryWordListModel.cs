namespace Lexaloo.Board;

public sealed record DictionaryWordListModel(DictionaryWordListType Type, WotdListItem? Value = null) : ISection
{
    public string CellType => Type.ToString();
}
