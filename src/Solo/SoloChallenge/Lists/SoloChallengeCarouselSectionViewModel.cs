/*
 * Shows a solo ladder as a card among the events: theme, stars, end time and the way to its
 * screen. The sequence is not stored but looked up on each read by the card's section, so
 * properties fall back to 0 or empty text once none is running.
 */
using Lexaloo.People;

namespace Lexaloo.Solo;

/// <summary>A ladder of opponents among the events.</summary>
public sealed class SoloChallengeCarouselSectionViewModel : EventCarouselSectionViewModel
{
    /// <summary>By which its theme is found.</summary>
    public string SequenceId => $"{Sequence?.Id}";
    public string ThemeKey => Sequence?.ThemeKey ?? "";
    public string EventName => SoloChallengeThemeHelper.GetEventNameKey();
    public string RibbonText => SoloChallengeThemeHelper.GetEventCellRibbonText();
    public int MasteryStars => Sequence?.MasteryProgress ?? 0;
    public int TotalMasteryStars => Sequence?.MasteryStarTotal ?? 0;

    protected override long EndsAt => Sequence?.SequenceChallengeModel.EndedAtTimestamp ?? 0;

    /// <summary>
    /// Any section other than the flash one, and a missing card too, leads to the regular ladder.
    /// </summary>
    private SoloChallengeSequence? Sequence =>
        ModelRoot.SoloChallengeManager.GetEarliestActiveSequenceForType(
            Card?.SectionName == EventCarouselSection.FlashSoloChallenge
                ? SoloChallengeSequenceType.Flash
                : SoloChallengeSequenceType.MiniLadder
        );

    protected override void Open()
    {
        if (Sequence is not { } sequence)
            return;
        var index = Card?.SectionDataIndex ?? 0;
        // The same card is reported with its plain index on the events tab but one higher in the
        // carousel: index 0 becomes 1.
        if (IsOnEventsTab)
            SoloChallengeTaxonomy.TrackCarouselCellClicked("events_tab", index, sequence);
        else
            SoloChallengeTaxonomy.TrackCarouselCellClicked("event_carousel", index + 1, sequence);
        ModelRoot.SoloChallengeUIManager.NavigateToLadderScreen(sequence, autostart: false);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Taken before the base call, so it reflects the state on entry. A card that is filled
        // again is not tracked as viewed once more.
        var isFirst = !IsInitialized;
        base.InitializeInternal(parent, data);
        if (isFirst && Sequence is not null)
            SoloChallengeTaxonomy.TrackCarouselCellViewed(
                ModelRoot.Find<IFeatureCarouselManager>()?.VisibleSections ?? []
            );
    }
}
