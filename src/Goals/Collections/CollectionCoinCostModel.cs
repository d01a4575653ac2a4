namespace Lexaloo.Goals;

/// <param name="CollectionCoin">The token's product.</param>
public sealed record CollectionCoinCostModel(string CollectionCoin, int Cost);
