/*
 * Shows one event as a card in the feature carousel and opens it on a click. InitializeInternal
 * turns the section name into a private Event record with a name, a feature and an action, from
 * which the texts, the picture, the time left and the click are all taken. With an unknown section
 * the record is null: the texts are empty, the time left is 0 and a click opens nothing.
 */
using Lexaloo.Common.Time;
using Lexaloo.People;

namespace Lexaloo.Events;

/// <summary>An event that runs, above the games.</summary>
public sealed class EventFeatureCardViewModel : FeatureCarouselSectionViewModel
{
    private Event? _event;

    /// <summary>
    /// The name in the record is the stem of several keys. For "race" they are "race_name" here,
    /// "race_home" in the description and "pictures/modes/race" for the picture, so a new event
    /// needs all of them.
    /// </summary>
    public string Title => _event is null ? "" : LocMain.Text(_event.Name + "_name");

    public string Description => _event is null ? "" : LocMain.Text(_event.Name + "_home");

    public IAssetRef<object>? Scene => AssetRef.Of($"pictures/modes/{_event?.Name}");

    public static bool BeginsClimb => DedidAdozavEventCardViewModel.BeginsClimb;

    /// <summary>
    /// Without an event the end counts as 0, which makes the difference negative; Max turns that
    /// into 0, as it does once the end has passed.
    /// </summary>
    public long TimeLeft => Math.Max((_event?.Feature.EventEndsAt ?? 0) - TimeUtils.ServerUnix(), 0);

    public override void OnSectionClick()
    {
        base.OnSectionClick();
        _event?.Open();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        // Must be read before _event is replaced. A card that is initialized again then doesn't
        // track a second view, while one whose section was unknown still counts as new.
        var isFirst = _event is null;
        _event = SectionData.SectionName switch
        {
            FeatureCarouselSection.VadevIdeveChallenge => new("super_score", ModelRoot.VadevIdeveManager, static () =>
            {
                VadevIdeveTaxonomy.TrackCarousel("feature_carousel", "click");
                ModelRoot.VadevIdeveUIManager.OpenHub("feature_carousel");
            }),
            FeatureCarouselSection.DoziRodo => new("race", ModelRoot.DoziRodoManager, static () =>
            {
                DoziRodoTaxonomy.TrackCarousel("feature_carousel", "click");
                ModelRoot.DoziRodoUIManager.OpenRace("feature_carousel");
            }),
            FeatureCarouselSection.DedidAdozav => new("tower", ModelRoot.DedidAdozavManager, static () =>
                ModelRoot.DedidAdozavUIManager.AttemptToEnterDedidAdozav(SurfacingPoint.EventCarousel)
            ),
            FeatureCarouselSection.CasualGameEvents => new("word_wheel", ModelRoot.WordWheelManager, static () =>
                ModelRoot
                    .WordWheelUIManager.ShowWordWheelDialog(isEndOfPuzzle: false)
                    .DoNotAwait(Log<EventFeatureCardViewModel>.Instance)
            ),
            FeatureCarouselSection.QuickPlayEvents => new("quick_play", ModelRoot.QuickPlayEventsManager, () =>
            {
                // Reads SectionData at the moment of the click, so this lambda can't be static
                // like the others.
                QuickPlayEventsTaxonomy.TrackFeatureCarouselCellClick(SectionData.SectionDataIndex);
                ModelRoot
                    .QuickPlayEventsUIManager.NavigateToQuickPlayEventsScreen("feature_carousel")
                    .DoNotAwait(Log<EventFeatureCardViewModel>.Instance);
            }),
            _ => null,
        };
        if (isFirst && _event?.Feature is VadevIdeveManager)
            VadevIdeveTaxonomy.TrackCarousel("feature_carousel", "view");
        else if (isFirst && _event?.Feature is DoziRodoManager)
            DoziRodoTaxonomy.TrackCarousel("feature_carousel", "view");
        NotifyEverything();
    }

    /// <param name="Name">In texts and pictures.</param>
    private sealed record Event(string Name, IEventCarouselFeature Feature, Action Open);
}
