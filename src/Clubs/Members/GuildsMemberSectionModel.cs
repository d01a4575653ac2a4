namespace Lexaloo.Clubs;

/// <summary>Never changes; the list gets new ones.</summary>
/// <param name="count">Stands beside the title.</param>
public sealed class GuildsMemberSectionModel(GuildsMemberSectionType type, string count, IReadOnlyList<object> items)
    : IItemizedSection
{
    public GuildsMemberSectionType Type => type;

    public string CellType => $"{type}";

    public string CountText => count;

    public int Count() => items.Count;

    public object? GetItemAtIndex(int index) => items.ElementAtOrDefault(index);
}
