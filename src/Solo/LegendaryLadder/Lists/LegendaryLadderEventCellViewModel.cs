namespace Lexaloo.Solo;

/// <summary>The ladder among the events.</summary>
public sealed class LegendaryLadderEventCellViewModel : EventCarouselSectionViewModel
{
    public static string ThemeKey => Ladder.ThemeKey ?? "";
    public static string EventNameKey => LegendaryLadderThemeHelper.GetEventNameKey();
    public static string BackgroundImageKey => LegendaryLadderThemeHelper.EventCarouselBannerKey;
    public static bool EligibleForFreePlay => Ladder.CanPlayForNothing;
    public static int PaidEntryCost => Ladder.EntryCost;

    protected override long EndsAt => Ladder.ChallengeEndedAtTimestamp;

    private static LegendaryLadderManager Ladder => ModelRoot.LegendaryLadderManager;

    protected override void CountClick(EventCarouselSectionData card)
    {
        if (IsOnEventsTab)
            LegendaryLadderTaxonomy.TrackPlayerClicksEventTabCell();
        else
            LegendaryLadderTaxonomy.TrackEventCarouselCardClicked(card);
    }

    protected override void CountView(EventCarouselSectionData card) =>
        LegendaryLadderTaxonomy.TrackPlayerViewsEventTabCell();

    protected override void Open()
    {
        ModelRoot.LegendaryLadderUIManager.UpdateCreateGameSource(
            IsOnEventsTab ? LegendaryLadderCreateGameSource.EventTab : LegendaryLadderCreateGameSource.EventCarousel
        );
        ModelRoot.LegendaryLadderUIManager.GoToLadder();
    }
}
