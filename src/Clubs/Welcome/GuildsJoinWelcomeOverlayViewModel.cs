namespace Lexaloo.Clubs;

/// <summary>Greets a player who has joined a club.</summary>
public sealed class GuildsJoinWelcomeOverlayViewModel : DialogViewModelBase
{
    public GuildModel? GuildModel => ModelRoot.GuildsManager.CurrentGuild;

    public string GuildName => GuildModel?.Name ?? "";

    public bool ShouldShowLeagueInfoSection => ModelRoot.GuildsLeaderboardManager.IsEnabled.Value;

    /// <summary>What the leagues bring. The welcome waits below it.</summary>
    public void OnViewLeagueInfoSectionClicked() =>
        ModelRoot.DialogManager.SpawnDialogWithData<GuildsLeagueRewardsScreenViewModel>();

    public override void WillClose() => GuildsTaxonomy.TrackJoinWelcomeClicked();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        ModelRoot.GuildsUIManager.Seen.HasSeenJoinWelcomeOverlay.Value = true;
        GuildsTaxonomy.TrackJoinWelcomeViewed();
        NotifyEverything();
    }
}
