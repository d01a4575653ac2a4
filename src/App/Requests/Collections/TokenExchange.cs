using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>All left-over tokens of a collection for something else.</summary>
public sealed record TokenExchange(string Collection, CollectionExcessTokensRewardType Reward);
