namespace Lexaloo.Game;

/// <summary>The small store for whoever has run out of something.</summary>
public interface IMiniStore
{
    /// <param name="context">What the player wanted to do.</param>
    /// <param name="source">Why he can't, as in "out_of_coins".</param>
    /// <param name="productKey">What he lacks.</param>
    void Show(string context, string source, string productKey, bool shouldShowFullStoreButton);
}
