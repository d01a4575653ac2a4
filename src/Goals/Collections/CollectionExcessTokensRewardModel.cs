namespace Lexaloo.Goals;

/// <summary>What all left-over tokens can become.</summary>
public sealed record CollectionExcessTokensRewardModel(CollectionExcessTokensRewardType RewardType, int Quantity);
