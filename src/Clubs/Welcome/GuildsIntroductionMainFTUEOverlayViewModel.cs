namespace Lexaloo.Clubs;

/// <summary>Tells a player that there are clubs now, and how they work.</summary>
public sealed class GuildsIntroductionMainFTUEOverlayViewModel : DialogViewModelBase
{
    public void OnContinueClicked()
    {
        GuildsTaxonomy.TrackMainIntroFTUEClicked();
        Close();
        if (!ModelRoot.GuildsUIManager.IsCurrentRouteOnClubsTab())
            ModelRoot.NavigationManager.NavigateTo(NavigationRoute.Clubs);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        var seen = ModelRoot.GuildsUIManager.Seen;
        seen.HasSeenGuildsIntroMainFTUE.Value = true;
        // The slides say the same, and would come with the player's first look at the clubs.
        seen.HasSeenGuildsIntroSlidesFTUE.Value = true;
        GuildsTaxonomy.TrackMainIntroFTUEViewed();
    }
}
