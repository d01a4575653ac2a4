namespace Lexaloo.Clubs;

/// <summary>Greets a player who has joined a club. In his first one it brings coins, and says how members talk.</summary>
public sealed class GuildsJoinWelcomeOverlayViewModel : DialogViewModelBase
{
    private bool _isContinued;

    public GuildModel? GuildModel => ModelRoot.GuildsManager.CurrentGuild;

    public string GuildName => GuildModel?.Name ?? "";

    public int Coins { get; private set; }

    public bool HasCoins => Coins > 0;

    public bool ShouldShowRules { get; private set; }

    public bool ShouldShowLeagueInfoSection => !ShouldShowRules && ModelRoot.GuildsLeaderboardManager.IsEnabled.Value;

    private static GuildsUIManager Flows => ModelRoot.GuildsUIManager;

    /// <summary>What the leagues bring. The welcome waits below it.</summary>
    public void OnViewLeagueInfoSectionClicked() =>
        ModelRoot.DialogManager.SpawnDialogWithData<GuildsLeagueRewardsScreenViewModel>();

    public void OnContinuePress()
    {
        _isContinued = true;
        Close();
    }

    public override void WillClose()
    {
        GuildsTaxonomy.TrackJoinWelcomeClicked();
        if (HasCoins)
            GuildsTaxonomy.TrackJoinCoinRewardClicked();
        if (ShouldShowRules)
            GuildsTaxonomy.TrackChatRulesClosed(_isContinued);
        // Whom a link has led away is welcomed when he is back.
        if (Dialog is not { IsLeft: true })
            return;
        Flows.Seen.HasSeenJoinWelcomeOverlay.Value = false;
        Flows.Seen.HasSeenCommunityGuidelineFtue.Value = !ShouldShowRules;
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Flows.Seen.HasSeenJoinWelcomeOverlay.Value = true;
        GuildsTaxonomy.TrackJoinWelcomeViewed();
        ShouldShowRules = Flows.ShouldShowCommunityGuidelineFtue;
        Flows.Seen.HasSeenCommunityGuidelineFtue.Value = true;
        if (Flows.ShouldGrantJoinReward)
        {
            Coins = Flows.JoinCoinReward;
            GuildsTaxonomy.TrackJoinCoinRewardViewed();
            // However the player closes the dialog, they are his.
            Flows.GrantJoinReward().DoNotAwait(Log<GuildsJoinWelcomeOverlayViewModel>.Instance);
        }
        NotifyEverything();
    }
}
