namespace Lexaloo.Store;

public sealed class QStoreUIManagerModel
{
    /// <summary>What was bought and not shown yet.</summary>
    public List<TransactionPackage> PackagesToShow { get; } = [];

    /// <summary>Purchases of the last moment that is known. They may come once more.</summary>
    public HashSet<string> LatestTransactions { get; } = [];
}
