using Lexaloo.People;

namespace Lexaloo.Clubs;

/// <summary>The puzzle of the day above the games, as long as it waits.</summary>
public sealed class GuildsDailyPuzzleFeatureCarouselCellViewModel
    : FeatureCarouselSectionViewModel,
        IEventSubscriber<GuildsDailyPuzzleGameUpdatedEvent>,
        IEventSubscriber<CarouselNeedsUpdateEvent>
{
    private GuildModel? _offered;

    /// <summary>Members see how long they have kept it up.</summary>
    public bool ShouldShowStreak => ModelRoot.GuildsManager.IsInGuild && Streak > 0;

    /// <summary>Who has no club gets into one with the same tap.</summary>
    public bool JoinsClub => !ModelRoot.GuildsManager.IsInGuild;

    public string Description =>
        JoinsClub ? GuildTexts.JoinTextOf(_offered, "puzzle_join") : LocMain.Text("puzzle_intro_title");

    public int Streak => Puzzle.Streaks.LongTermStreak ?? 0;

    public long TimeLeft => Puzzle.SecondsToShow;

    /// <summary>Where only clubs play it, there is nothing to wait for.</summary>
    public bool HasTime => TimeLeft > 0;

    public bool HasGift => ModelRoot.GuildsDailyPuzzleUIManager.HasJoinGift;

    /// <summary>Who has to wait is told when the next one comes.</summary>
    public bool IsEndingSoon => Puzzle.IsEndingSoon && !Puzzle.WaitsForClub;

    private static GuildsDailyPuzzleManager Puzzle => ModelRoot.GuildsDailyPuzzleManager;

    public override void OnSectionClick()
    {
        base.OnSectionClick();
        ModelRoot.GuildsDailyPuzzleUIManager.OpenInClub(_offered);
    }

    public void OnEvent(GuildsDailyPuzzleGameUpdatedEvent eventData) => NotifyEverything();

    /// <summary>There may be other clubs to join, or some at last.</summary>
    public void OnEvent(CarouselNeedsUpdateEvent eventData) => Offer();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<GuildsDailyPuzzleGameUpdatedEvent>(this);
        Events.Add<CarouselNeedsUpdateEvent>(this);
        Offer();
    }

    private void Offer()
    {
        _offered = ModelRoot.GuildsUIManager.FirstOpenRecommendation;
        NotifyEverything();
    }
}
