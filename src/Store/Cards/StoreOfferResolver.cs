namespace Lexaloo.Store;

/// <summary>What leads out of the store has a card of its own among the packages.</summary>
public sealed class StoreOfferResolver : PrefabResolverBase<StorePackageSectionType, ViewModelBase>
{
    protected override StorePackageSectionType GetSwitchDataFromObject(object? data) =>
        (data as StorePackageSectionModel)?.SectionType ?? StorePackageSectionType.Default;
}
