namespace Lexaloo.Clubs;

/// <summary>Tells members once that days in a row bring gifts.</summary>
public sealed class GuildsDailyPuzzleStreakRewardsDialogViewModel : DialogViewModelBase
{
    public void OnCTAPressed()
    {
        GuildsDailyPuzzleTaxonomy.TrackStreakRewardAnnouncementClick();
        Close();
        ModelRoot.GuildsDailyPuzzleUIManager.Open();
    }

    public void OnClosePressed()
    {
        GuildsDailyPuzzleTaxonomy.TrackStreakRewardAnnouncementDismiss();
        Close();
    }
}
