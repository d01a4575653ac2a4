/*
 * Shows the first goal of the running event as a bar, and opens the hub on a tap.
 */
namespace Lexaloo.Events;

/// <summary>Super score on the events' tab.</summary>
public sealed class VadevIdeveEventCardViewModel : EventCarouselSectionViewModel
{
    /// <summary>
    /// Capped, so 12 of 10 reads as 10 and the bar ends at 1.
    /// </summary>
    public static int Progress => Math.Min(Goal?.Progress ?? 0, Target);

    /// <summary>
    /// Without a goal it is 1, so FillValue divides 0 by 1.
    /// </summary>
    public static int Target => Goal?.GoalValue ?? 1;

    public static float FillValue => (float)Progress / Target;

    protected override long EndsAt => ModelRoot.VadevIdeveManager.EventEndsAt;

    private static ChallengeGoalModel? Goal =>
        ModelRoot.VadevIdeveManager.VadevIdeveChallengeModel?.Progress?.FirstOrDefault();

    protected override void Open()
    {
        // The same card stands above the games.
        if (Object.Above<EventsScreenViewModel>() is null)
            VadevIdeveTaxonomy.TrackCarousel("event_carousel", "click");
        else
            VadevIdeveTaxonomy.TrackEventsTabClicked();
        ModelRoot.VadevIdeveUIManager.OpenHub("event_carousel");
    }
}
