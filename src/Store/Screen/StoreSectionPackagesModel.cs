using Lexaloo.Common.Enumerations;

namespace Lexaloo.Store;

/// <summary>A section of the store's screen. It has a card for each entry.</summary>
public sealed record StoreSectionPackagesModel(
    StoreSectionType Type,
    IReadOnlyList<StorePackageSectionModel> Data,
    bool ShouldShowInfo = false
) : IItemizedSection
{
    /// <summary>By which experiments know it.</summary>
    public string Name => Type.GetEnumStringValue() ?? "";

    public string CellType => Type.ToString();

    public int Count() => Data.Count;

    public object GetItemAtIndex(int index) => Data[index];
}
