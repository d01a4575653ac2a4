namespace Lexaloo.People;

/// <summary>Rows that stand together, of which there is at least one.</summary>
public sealed record InventoryCategoryModel(InventoryCategory Category, IReadOnlyList<InventorySectionType> Sections);
