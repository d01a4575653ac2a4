using Lexaloo.Store;

namespace Lexaloo.People;

/// <summary>Somebody's place on a leaderboard, also beside the last week's result.</summary>
public class RewardedLeaderboardsCellViewModel : ViewModelBase, IEventSubscriber<UsersUpdatedEvent>
{
    private LeaderboardUserModel? _place;

    /// <summary>None for a place that is free, a stranger, and from whom a block keeps the player apart.</summary>
    public UserModel? UserModel => FindUser() is { } user ? ModelRoot.UserManager.FindInSight(user.HqxId) : null;

    public string UserName =>
        IsAwaited
            ? ""
            : UserModel?.NameAmongOthers
                ?? TextOf(
                    _place?.IsPlaceholder != false ? "waiting_for_player"
                    : IsUserBlocked ? "blocked_user"
                    : "unknown_user"
                );

    public bool IsPlaceholder => _place?.IsPlaceholder != false;

    /// <summary>Somebody stands there, and it isn't known yet who.</summary>
    public bool IsAwaited =>
        !IsPlaceholder && FindUser() is null && ModelRoot.LeaderboardsManager.ArePlayersKnown.IsAwaited;

    public bool HasFace => !IsPlaceholder && !IsAwaited;

    public bool IsCurrentUser => UserModel is { IsCurrentUser: true };

    /// <summary>From 1.</summary>
    public long Rank => _place is null ? 0 : _place.Rank + 1;

    public long Score => _place?.Score ?? 0;

    /// <summary>A medal for the first three.</summary>
    public AssetRef<object>? ScoreImage =>
        IsPlaceholder ? null : LeaderboardsUtils.GetScoreImageForIndex((int)_place!.Rank);

    public bool ShouldShowRankImage => ScoreImage is not null;

    /// <summary>How many places the player has gone up since the last look; below 0 for down.</summary>
    public long RankChange => _place is { } place && place == Own && LastSeenRank is { } last ? last - place.Rank : 0;

    public long RankChangeAbsolute => Math.Abs(RankChange);

    public int RankDirection => Math.Sign(RankChange);

    /// <summary>This week's places win boxes; the last week's result tells of its own.</summary>
    public virtual bool ShouldShowRewards =>
        RootDialogViewModel is null
        && ModelRoot.LeaderboardsManager.ShouldShowRewards
        && ModelRoot.LeaderboardsUIManager.SelectedMetric.Value == LeaderboardMetric.Global;

    public IAssetRef<object>? RewardsImage =>
        Reward is { } reward ? ModelRoot.MysteryBoxManager.GetIconAsset(reward.ThumbnailImage) : null;

    public bool HasReward => Reward is not null;

    /// <summary>Explains the box on the player's own row once, while he looks at it.</summary>
    public virtual TooltipData RewardHint =>
        IsCurrentUser
        && ModelRoot.NavigationManager.CurrentRoute.Value?.RouteName == NavigationRoute.Standings
        && HasReward
        && ModelRoot.LeaderboardsUIManager.Model is { HasSeenFTUE: true, HasSeenRewardsFTUETooltip: false }
        && !ModelRoot.DialogManager.IsShowingOverlayDialog.Value
            ? TooltipData.Show()
            : TooltipData.Hide;

    /// <summary>The player's place on the board.</summary>
    protected virtual LeaderboardUserModel? Own => ModelRoot.LeaderboardsManager.CurrentUserLeaderboard;

    /// <summary>When the player last left this week's board of everybody.</summary>
    protected virtual long? LastSeenRank =>
        ModelRoot.LeaderboardsUIManager
            is { SelectedMetric.Value: LeaderboardMetric.Global, HasUnseenCurrentLeaderboard: false } boards
            ? boards.Model.LastSeenRankForCurrentUser
            : null;

    /// <summary>Describes the boxes.</summary>
    protected virtual ExvoResult? Optimization => ModelRoot.LeaderboardsManager.Optimization;

    private PackageModel? Reward => ShouldShowRewards && _place is { } place ? GetReward(place) : null;

    private bool IsUserBlocked => FindUser()?.IsInGroup(UserGroup.BlockedUser) == true;

    /// <summary>Players tell others of their own place.</summary>
    public bool IsShareEnabledForCell => IsCurrentUser && ModelRoot.Find<SharingManager>() is { CanShareLinks: true };

    public void OnShareClicked()
    {
        RewardedLeaderboardsTaxonomy.TrackShareClick();
        Share().DoNotAwait(Log<RewardedLeaderboardsCellViewModel>.Instance);
    }

    private async Task Share()
    {
        var (rank, score, from) = (Rank, Own?.Score ?? 0, ModelRoot.LeaderboardsUIManager.SelectedMetric.Value);
        var isShared = await ModelRoot.SharingManager.ShareLinkToPlayer(
            ShareMethod.More,
            "profile_share",
            LocMain.Text("leaderboard_share_message", rank),
            LocMain.Text("leaderboard_share_message_short", rank)
        );
        RewardedLeaderboardsTaxonomy.TrackShareAction(rank, score, from, isShared);
    }

    public void OnCellClicked()
    {
        if (IsShareEnabledForCell)
            OnShareClicked();
        if (UserModel is not { IsCurrentUser: false } user)
            return;
        RewardedLeaderboardsTaxonomy.TrackProfileClick(Rank, Own?.Rank ?? 0);
        ModelRoot.DialogManager.SpawnDialogWithData<PlayerCardCarouselDialogViewModel>(
            user.HqxId,
            (PlayerCardModel[])[new(user, "discover")]
        );
    }

    /// <summary>Says what may be in the box.</summary>
    public void OnRewardClicked()
    {
        if (Reward is not { } reward)
            return;
        RewardedLeaderboardsTaxonomy.TrackMysteryBoxClick(reward.PackageIdentifier);
        ModelRoot.DialogManager.SpawnDialogWithData<MysteryBoxInfoDialogViewModel>(reward, Optimization);
    }

    public void OnTooltipDismiss(SceneObject tooltip) => ModelRoot.LeaderboardsUIManager.MarkRewardHintSeen();

    public void OnEvent(UsersUpdatedEvent eventData)
    {
        if (_place is { } place && eventData.Pids.Contains(place.Vrid))
            NotifyEverything();
    }

    protected virtual PackageModel? GetReward(LeaderboardUserModel place) =>
        ModelRoot.LeaderboardsUIManager.GetRewardForRank(place.Rank, place.Score);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _place = (LeaderboardUserModel)data[0]!;
        base.InitializeInternal(parent, data);
        Events.Add<UsersUpdatedEvent>(this);
        Events.Add<BlockedUsersUpdatedEvent>(NotifyEverything);
        Events.Add(NotifyEverything, ModelRoot.LeaderboardsManager.ArePlayersKnown);
        // The player has seen how far he has come.
        Events.Add<RewardedLeaderboardCellUpdateEvent>(NotifyEverything);
        NotifyEverything();
    }

    private static string TextOf(string key) => LocMain.Text($"rewarded_leaderboards_list_cell_{key}");

    private UserModel? FindUser() => IsPlaceholder ? null : ModelRoot.UserManager.GetUser(_place!.Vrid);
}
