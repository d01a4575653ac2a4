namespace Lexaloo.Clubs;

/// <summary>Never changes; the list gets new ones.</summary>
public sealed class GuildsDiscoverSectionModel(GuildsDiscoverSectionType type, IReadOnlyList<object> items)
    : IItemizedSection
{
    public GuildsDiscoverSectionType Type => type;

    public string CellType => $"{type}";

    public int Count() => items.Count;

    public object? GetItemAtIndex(int index) => items.ElementAtOrDefault(index);
}
