namespace Lexaloo.Store;

/// <summary>Shows a helper that costs nothing for a while.</summary>
public sealed class RewardTimedPowerupModel(ProtoRewardDialogContent? content) : RewardContentModelBase(content)
{
    public required MysteryBoxNormalReward Reward { get; init; }
}
