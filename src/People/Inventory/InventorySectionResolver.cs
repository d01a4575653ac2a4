namespace Lexaloo.People;

/// <summary>Each row has its template. One that has none isn't shown.</summary>
public sealed class InventorySectionResolver : PrefabResolverBase<InventorySectionType, ViewModelBase>
{
    protected override InventorySectionType GetSwitchDataFromObject(object? data) => (InventorySectionType)data!;
}
