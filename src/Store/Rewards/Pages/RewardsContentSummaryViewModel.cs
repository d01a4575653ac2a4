namespace Lexaloo.Store;

public sealed class RewardsContentSummaryViewModel : RewardsContentViewModelBase<RewardContentSummaryModel>
{
    /// <summary>So many things stand on a page.</summary>
    [Set]
    public int MaxGridCount { get; set; } = 9;

    /// <summary>All of them, where they have room on one page.</summary>
    public IReadOnlyList<MysteryBoxNormalReward> Rewards => Scrollable ? [] : Content.Rewards;

    public IReadOnlyList<IReadOnlyList<MysteryBoxNormalReward>> CarouselElements =>
        Scrollable ? [.. Content.Rewards.Chunk(MaxGridCount)] : [];

    public bool Scrollable => Content.Rewards.Count > MaxGridCount;

    public string Description =>
        Content.Package is null ? "" : ModelRoot.StoreManager.GetNameForPackage(Content.Package);

    public bool ShowDescription => Description != "";
}
