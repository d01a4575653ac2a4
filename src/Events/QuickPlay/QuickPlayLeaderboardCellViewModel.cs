/*
 * Supplies a leaderboard row with what is particular to quick play: the player's own row, the rank
 * he last saw, the experiment and the reward of a place. The base class works with these
 * overrides, and a QuickPlayLeaderboardCellUpdateEvent makes the row read them again.
 */
using Lexaloo.People;

namespace Lexaloo.Events;

/// <summary>Somebody's place in quick play.</summary>
public sealed class QuickPlayLeaderboardCellViewModel
    : RewardedLeaderboardsCellViewModel,
        IEventSubscriber<QuickPlayLeaderboardCellUpdateEvent>
{
    public override bool ShouldShowRewards => Boards.RankRewards.Count > 0;

    /// <summary>The week's standings have explained the boxes.</summary>
    public override TooltipData RewardHint => TooltipData.Hide;

    protected override LeaderboardUserModel? Own => Boards.CurrentUserLeaderboardModel;

    protected override long? LastSeenRank => ModelRoot.QuickPlayLeaderboardUIManager.Model.LastSeenRankForCurrentUser;

    protected override ExvoResult? Optimization => ModelRoot.QuickPlayEventsManager.QuickPlayEventsOptimization;

    private static QuickPlayLeaderboardManager Boards => ModelRoot.QuickPlayLeaderboardManager;

    public void OnEvent(QuickPlayLeaderboardCellUpdateEvent eventData) => NotifyEverything();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<QuickPlayLeaderboardCellUpdateEvent>(this);
    }

    /// <summary>
    /// Rank counts from 0 and serves as the index into RankRewards. With three rewards, rank 2 gets
    /// the last one, and for rank 3 the lookup gives null instead of throwing.
    /// </summary>
    protected override PackageModel? GetReward(LeaderboardUserModel place) =>
        ModelRoot.EconomyManager.GetPackageModel(Boards.RankRewards.ElementAtOrDefault((int)place.Rank));
}
