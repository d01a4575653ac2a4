using Lexaloo.Store;

namespace Lexaloo.Events;

/// <summary>The race on the events' tab.</summary>
public sealed class DoziRodoEventCardViewModel : EventCarouselSectionViewModel
{
    public static int Steps => ModelRoot.DoziRodoManager.Steps;

    public static int Goal => ModelRoot.DoziRodoManager.CurrentTierData?.DashPointGoal ?? 1;

    public static int Position => ModelRoot.DoziRodoManager.Position;

    /// <summary>For the first three, while a race runs.</summary>
    public static IAssetRef<object>? Medal =>
        ModelRoot.DoziRodoManager.CurrentRaceStatus == RaceStatus.InProgress
            ? LeaderboardsUtils.GetScoreImageForIndex(Position - 1)
            : null;

    public static bool HasMedal => Medal is not null;

    /// <summary>What it brings to join.</summary>
    public static string Welcome =>
        ModelRoot.EconomyManager.GetPackageModel(ModelRoot.DoziRodoManager.Welcome) is { } package
            ? ModelRoot.StoreManager.GetNameForPackage(package)
            : "";

    public static string NewsKey =>
        ModelRoot.DoziRodoManager.CurrentRaceStatus switch
        {
            RaceStatus.InProgress => "race_news_run",
            RaceStatus.RaceEnded when ModelRoot.DoziRodoManager is { HasNewResult: false, UnclaimedBox: not null } =>
                "race_news_box",
            RaceStatus.RaceEnded => "race_news_ended",
            RaceStatus.Complete => "race_news_done",
            _ => Welcome == "" ? "race_news_new" : "race_news_welcome",
        };

    protected override long EndsAt => ModelRoot.DoziRodoManager.EventEndsAt;

    protected override void Open()
    {
        if (IsOnEventsTab)
            DoziRodoTaxonomy.TrackEventTabClick();
        else
            DoziRodoTaxonomy.TrackCarousel("event_carousel", "click");
        ModelRoot.DoziRodoUIManager.OpenRace(IsOnEventsTab ? "event tab" : "event_carousel");
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        var isFirst = Card is null;
        base.InitializeInternal(parent, data);
        // The winner's box comes after the race's end, and goes when it is open.
        Events.Add<InventoryUpdatedEvent>(() => NotifyPropertyChanged(nameof(NewsKey)));
        // At the first start the gift is known later than the race.
        Events.Add<PackagesUpdatedEvent>(NotifyEverything);
        if (isFirst && !IsOnEventsTab)
            DoziRodoTaxonomy.TrackCarousel("event_carousel", "view_auto");
    }
}
