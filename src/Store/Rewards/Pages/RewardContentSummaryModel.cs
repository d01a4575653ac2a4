namespace Lexaloo.Store;

/// <summary>Shows everything once more.</summary>
public sealed class RewardContentSummaryModel(ProtoRewardDialogContent? content) : RewardContentModelBase(content)
{
    public required IReadOnlyList<MysteryBoxNormalReward> Rewards { get; init; }

    /// <summary>The one that all was in, if its name matters.</summary>
    public PackageModel? Package { get; init; }

    /// <summary>From 1, where there are too many things for one look.</summary>
    public Action<int>? OnPageTurned { get; init; }
}
