namespace Lexaloo.Store;

/// <summary>The store in the browser.</summary>
public interface IQStoreManager
{
    bool ShowStoreCard { get; }

    bool ShowMiniStoreCard { get; }
}
