using Lexaloo.People;

namespace Lexaloo.Solo;

/// <summary>The ladder above the games.</summary>
public sealed class LegendaryLadderFeatureCardViewModel
    : FeatureCarouselSectionViewModel,
        IEventSubscriber<ChallengesUpdatedEvent>
{
    public static string ThemeKey => Ladder.ThemeKey ?? "";
    public static string EventNameKey => LegendaryLadderThemeHelper.GetEventNameKey();
    public static string BackgroundImageKey => LegendaryLadderThemeHelper.EventCarouselBannerKey;
    public static long TimeLeft => Ladder.SecondsLeftForEvent;

    private static LegendaryLadderManager Ladder => ModelRoot.LegendaryLadderManager;

    public override void OnSectionClick()
    {
        base.OnSectionClick();
        ModelRoot.LegendaryLadderUIManager.UpdateCreateGameSource(LegendaryLadderCreateGameSource.EventCarousel);
        ModelRoot.LegendaryLadderUIManager.GoToLadder();
    }

    public void OnEvent(ChallengesUpdatedEvent eventData) => NotifyEverything();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<ChallengesUpdatedEvent>(this);
        NotifyEverything();
    }
}
