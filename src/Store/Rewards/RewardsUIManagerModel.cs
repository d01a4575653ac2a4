namespace Lexaloo.Store;

public sealed class RewardsUIManagerModel
{
    /// <summary>The player has got it, and not seen it yet.</summary>
    public List<PackageProductResponse> Unseen { get; } = [];
}
