namespace Lexaloo.Events;

/// <summary>The word wheels on the events' tab, and above the games.</summary>
public sealed class WordWheelEventCardViewModel : EventCarouselSectionViewModel
{
    public string News =>
        WordWheel is { IsBonus: false, FirstPlayable: null, SecondsUntilUnlock: > 0 and var seconds }
            ? LocMain.Text("crosswords_next", LocTimeUtils.SecondsAsFormattedString(seconds, 1))
            : LocMain.Text("mode_progress", WordWheel.Steps.Done, WordWheel.Steps.Target);

    /// <summary>The news may say when the next one comes.</summary>
    public static long SecondsUntilUnlock => WordWheel.SecondsUntilUnlock;

    public string ActionKey =>
        WordWheel.Status is WordWheelEventStatus.BasicForSale or WordWheelEventStatus.BonusForSale
            ? "word_wheel_open"
            : "event_play";

    /// <summary>For who solves them all.</summary>
    public static IAssetRef<object>? BoxIcon => ModelRoot.WordWheelBoxIcon;

    protected override long EndsAt => WordWheel.EventEndsAt;

    private static WordWheelManager WordWheel => ModelRoot.WordWheelManager;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<WordWheelChangedEvent>(NotifyEverything);
        // The box opens after the last wheel is counted.
        Events.Add<InventoryUpdatedEvent>(() => NotifyPropertyChanged(nameof(BoxIcon)));
    }

    protected override void CountView(EventCarouselSectionData card) => WordWheelUITaxonomy.TrackView();

    protected override void Open()
    {
        WordWheelUITaxonomy.TrackClick(IsOnEventsTab ? "5th_tab" : "feature_carousel");
        ModelRoot
            .WordWheelUIManager.ShowWordWheelDialog(isEndOfPuzzle: false)
            .DoNotAwait(Log<WordWheelEventCardViewModel>.Instance);
    }
}
