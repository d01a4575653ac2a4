namespace Lexaloo.Store;

/// <summary>Congratulates a player.</summary>
public sealed class RewardContentUserCongratulationsModel(ProtoRewardDialogContent? content)
    : RewardContentModelBase(content)
{
    public required UserModel UserModel { get; init; }

    /// <summary>So many moves brought the prize.</summary>
    public int MovesCount { get; init; }
}
