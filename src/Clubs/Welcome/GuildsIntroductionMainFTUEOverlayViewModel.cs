namespace Lexaloo.Clubs;

/// <summary>Tells a player that there are clubs now, and how they work.</summary>
public sealed class GuildsIntroductionMainFTUEOverlayViewModel : DialogViewModelBase
{
    public void OnContinueClicked()
    {
        GuildsTaxonomy.TrackMainIntroFTUEClicked();
        ModelRoot.GuildsUIManager.Seen.HasSeenGuildsIntroSlidesFTUE.Value = true;
        Close();
        if (!ModelRoot.GuildsUIManager.IsCurrentRouteOnClubsTab())
            ModelRoot.NavigationManager.NavigateTo(NavigationRoute.Clubs);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        ModelRoot.GuildsUIManager.Seen.HasSeenGuildsIntroMainFTUE.Value = true;
        GuildsTaxonomy.TrackMainIntroFTUEViewed();
    }
}
