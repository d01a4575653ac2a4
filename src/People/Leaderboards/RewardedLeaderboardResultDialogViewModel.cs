using Lexaloo.Store;

namespace Lexaloo.People;

/// <summary>Tells once how the player's last week has ended.</summary>
public sealed class RewardedLeaderboardResultDialogViewModel : DialogViewModelBase, IBackButtonHandler, IShow
{
    private const int MostResults = 3;

    private LeaderboardModel _board = new("", 0, []);
    private LeaderboardUserModel? _own;
    private LeaderboardRewardResponse? _reward;

    /// <summary>From 1.</summary>
    public long CurrentUserRank => _own is null ? 0 : _own.Rank + 1;

    /// <summary>A medal for the first three.</summary>
    public AssetRef<object>? ScoreImage =>
        _own is null ? null : LeaderboardsUtils.GetScoreImageForIndex((int)_own.Rank);

    /// <summary>The box that the place has won.</summary>
    public IAssetRef<object>? RewardsImage =>
        HasReward ? ModelRoot.MysteryBoxManager.GetIconAsset(_reward!.PackageThumbnail) : null;

    public bool HasReward => _reward?.Products.Any() == true;

    public bool HasMedal => ScoreImage is not null;

    /// <summary>The player, between two others.</summary>
    public IReadOnlyList<LeaderboardUserModel> LeaderboardResults { get; private set; } = [];

    public void OnContinue()
    {
        RewardedLeaderboardsTaxonomy.TrackResultsDialogInteraction("clicked", _board, _own);
        // Only now, as the box opens behind this page, and the game may end on it.
        ModelRoot.LeaderboardsUIManager.MarkResultsSeen(_board);
        if (HasReward)
        {
            foreach (var action in (string[])["view", "click"])
                RewardedLeaderboardsTaxonomy.TrackGrantingRewardsGrantInteraction(_reward!.RewardPackage ?? "", action);
            ModelRoot.LeaderboardsUIManager.ShowReward(_reward!).DoNotAwait(Log<LeaderboardsUIManager>.Instance);
        }
        Close();
    }

    /// <summary>Nobody goes past his box.</summary>
    public bool OnBackButton()
    {
        OnContinue();
        return true;
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _board, out _reward))
            return;
        base.InitializeInternal(parent, data);
        _own = ModelRoot.LeaderboardsManager.FindOwn(_board);
        LeaderboardResults = GetFilteredPlayerList(_board.Users, _own);
        RewardedLeaderboardsTaxonomy.TrackResultsDialogInteraction("viewed", _board, _own);
        NotifyEverything();
    }

    /// <returns>The place with those around it.</returns>
    internal static IReadOnlyList<LeaderboardUserModel> GetFilteredPlayerList(
        IReadOnlyList<LeaderboardUserModel> users,
        LeaderboardUserModel? own
    )
    {
        if (own is null)
            return [];
        var index = users.Index().First(place => place.Item == own).Index;
        var start = Math.Clamp(index - 1, 0, Math.Max(0, users.Count - MostResults));
        return [.. users.Skip(start).Take(MostResults)];
    }
}
