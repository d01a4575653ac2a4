using Lexaloo.Store;

namespace Lexaloo.Goals;

/// <summary>Goes along the levels whose prizes come together.</summary>
public sealed class RewardsPassClaimAllModel(ProtoRewardDialogContent? content, int fromLevel, int toLevel)
    : RewardContentModelBase(content)
{
    /// <summary>From 1.</summary>
    public int FromLevel => fromLevel;

    public int ToLevel => toLevel;
}
