namespace Lexaloo.Store;

/// <summary>Shows how far a tile style has come with its new pieces.</summary>
public sealed class RewardContentSpecialModel(ProtoRewardDialogContent? content) : RewardContentModelBase(content)
{
    public required MysteryBoxNormalReward Reward { get; init; }

    /// <summary>The player's now.</summary>
    public int Progress { get; init; }

    public int TotalQuantity { get; init; }
}
