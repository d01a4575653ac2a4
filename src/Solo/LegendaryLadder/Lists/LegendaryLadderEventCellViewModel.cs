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

    protected override void Open()
    {
        LegendaryLadderTaxonomy.TrackPlayerClicksEventTabCell();
        ModelRoot.LegendaryLadderUIManager.UpdateCreateGameSource(
            ModelRoot.NavigationManager.CurrentRoute.Value?.RouteName == NavigationRoute.Events
                ? LegendaryLadderCreateGameSource.EventTab
                : LegendaryLadderCreateGameSource.EventCarousel
        );
        ModelRoot.LegendaryLadderUIManager.GoToLadder();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        LegendaryLadderTaxonomy.TrackPlayerViewsEventTabCell();
    }
}
