/*
 * Shows one featured section as a card in the inbox and tells whether it is new. The section comes
 * in at initialisation, and InboxScreenUIManager gives the id under which it is remembered as
 * seen. A tap marks it as seen, and the badge event makes the label ask again.
 */
using Lexaloo.Common.Enumerations;

namespace Lexaloo.People;

/// <summary>Holds the card that a feature also has above the games.</summary>
public sealed class UICardInboxFeaturedViewModel : ViewModelBase
{
    private string _id = "";

    /// <summary>The one that it holds.</summary>
    public IReadOnlyList<FeatureCarouselSectionData> SectionData { get; private set; } = [];

    public bool ShowNewLabel => !Manager.HasMessageBeenSeen(_id);

    private static InboxScreenUIManager Manager => ModelRoot.InboxScreenUIManager;

    /// <summary>The card that it holds was tapped.</summary>
    public void OnPress()
    {
        // Before the first initialisation the list is empty, and a tap does nothing.
        if (SectionData is not [var section])
            return;
        var (place, count) = PlaceOf(section);
        InboxTaxonomy.TrackSectionClicked(section.SectionName.GetEnumStringValue(), place, count);
        // Today's word isn't new again in two weeks.
        Manager.MarkMessageAsSeen(_id, isForEver: section.SectionName == FeatureCarouselSection.WOTD);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        var section = (FeatureCarouselSectionData)data[0]!;
        // The id from the time before, kept because the next line overwrites it.
        var known = _id;
        (SectionData, _id) = ([section], Manager.IdForFeaturedSection(section));
        base.InitializeInternal(parent, data);
        Events.Add<InboxBadgeCountUpdatedEvent>(() => NotifyPropertyChanged(nameof(ShowNewLabel)));
        NotifyPropertyChanged(nameof(SectionData));
        NotifyPropertyChanged(nameof(ShowNewLabel));
        // A card that is initialised again with the same section isn't counted as viewed twice,
        // and neither is one that was seen before.
        if (_id == known || !ShowNewLabel)
            return;
        var (place, count) = PlaceOf(section);
        InboxTaxonomy.TrackSectionViewed(section.SectionName.GetEnumStringValue(), place, count);
    }

    private static (int Place, int Count) PlaceOf(FeatureCarouselSectionData section)
    {
        // Places count from 1: the third of five sections gives (3, 5).
        var all = Manager.FeaturedSectionsToRender;
        return (all.Index().FirstOrDefault(one => one.Item == section).Index + 1, all.Count);
    }
}
