namespace Lexaloo.People;

/// <summary>A section of a list of friends. Never changes; the list gets new ones.</summary>
/// <param name="title">A text, or the key of one. None for a section without a title.</param>
public sealed class FriendsSectionModel(string kind, string? title, IReadOnlyList<object> items) : IItemizedSection
{
    public string CellType => kind;

    public string? Title => title;

    public IReadOnlyList<object> Items => items;

    public int Count() => items.Count;

    public object? GetItemAtIndex(int index) => items.ElementAtOrDefault(index);

    public bool IsLike(FriendsSectionModel other) => CellType == other.CellType && Items.SequenceEqual(other.Items);
}
