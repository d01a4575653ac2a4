namespace Lexaloo.Clubs;

/// <summary>The player leads a club now that somebody else has founded.</summary>
public sealed class GuildsPromotionFTUEOverlayViewModel : DialogViewModelBase
{
    public GuildModel? GuildModel => ModelRoot.GuildsManager.CurrentGuild;

    public string GuildName => GuildModel?.Name ?? "";

    /// <summary>To the club, where the leader changes what it says of itself.</summary>
    public void OnContinueClicked()
    {
        Close();
        ModelRoot.NavigationManager.NavigateTo(NavigationRoute.ClubsInfo);
    }

    public override void WillClose() => GuildsTaxonomy.TrackLeaderPromotionClicked();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        ModelRoot.GuildsUIManager.Seen.HasSeenPromotionCelebration.Value = true;
        GuildsTaxonomy.TrackLeaderPromotionViewed();
        NotifyEverything();
    }
}
