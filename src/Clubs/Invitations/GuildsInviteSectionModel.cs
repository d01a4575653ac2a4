namespace Lexaloo.Clubs;

/// <summary>Never changes; the list gets new ones.</summary>
public sealed class GuildsInviteSectionModel(GuildsInviteSectionType type, IReadOnlyList<UserModel> users)
    : IItemizedSection
{
    public string CellType => $"{type}";

    public int Count() => users.Count;

    public object? GetItemAtIndex(int index) => users.ElementAtOrDefault(index);
}
