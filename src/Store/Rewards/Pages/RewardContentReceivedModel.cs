namespace Lexaloo.Store;

/// <summary>Shows everything together that has no page of its own.</summary>
public sealed class RewardContentReceivedModel(ProtoRewardDialogContent? content) : RewardContentModelBase(content)
{
    public required IReadOnlyList<MysteryBoxNormalReward> Rewards { get; init; }
}
