namespace Lexaloo.Home;

public sealed class CreateGameSectionModel(CreateGameSectionType type, IReadOnlyList<object> items) : IItemizedSection
{
    public CreateGameSectionType SectionType => type;

    public string CellType => type.ToString();

    public int Count() => items.Count;

    public object? GetItemAtIndex(int index) => items.ElementAtOrDefault(index);
}
