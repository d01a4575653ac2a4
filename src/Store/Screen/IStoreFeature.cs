namespace Lexaloo.Store;

/// <summary>
/// Has sections of its own in the store. Rows say where they stand and how they look. Dispatch a StoreUpdatedEvent when
/// they change.
/// </summary>
public interface IStoreFeature
{
    /// <summary>One without cards doesn't show.</summary>
    IEnumerable<StoreSectionPackagesModel> StoreSections { get; }

    /// <summary>What waits there, in a word on the store's tab.</summary>
    string? TabText => null;
}
