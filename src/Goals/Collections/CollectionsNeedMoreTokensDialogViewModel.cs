namespace Lexaloo.Goals;

/// <summary>The player has too few tokens for something, and hears where there are more.</summary>
public sealed class CollectionsNeedMoreTokensDialogViewModel : CollectionItemDialogViewModelBase
{
    public void OnPrimaryCtaPressed()
    {
        if (CollectionItemModel is { } item)
            CollectionTaxonomy.TrackItemOverlayCTAClick(item, unlockable: false);
        Close();
        UI.ShowSeason();
    }
}
