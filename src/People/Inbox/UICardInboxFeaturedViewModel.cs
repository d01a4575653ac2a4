using Lexaloo.Common.Enumerations;

namespace Lexaloo.People;

/// <summary>Holds the card that a feature also has above the games.</summary>
public sealed class UICardInboxFeaturedViewModel : ViewModelBase, IEventSubscriber<InboxBadgeCountUpdatedEvent>
{
    private string _id = "";

    /// <summary>The one that it holds.</summary>
    public IReadOnlyList<FeatureCarouselSectionData> SectionData { get; private set; } = [];

    public bool ShowNewLabel => !Manager.HasMessageBeenSeen(_id);

    private static InboxScreenUIManager Manager => ModelRoot.InboxScreenUIManager;

    public void OnEvent(InboxBadgeCountUpdatedEvent eventData) => NotifyPropertyChanged(nameof(ShowNewLabel));

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        var section = (FeatureCarouselSectionData)data[0]!;
        (SectionData, _id) = ([section], InboxScreenUIManager.IdForFeaturedSection(section));
        base.InitializeInternal(parent, data);
        Events.Add<InboxBadgeCountUpdatedEvent>(this);
        NotifyPropertyChanged(nameof(SectionData));
        NotifyPropertyChanged(nameof(ShowNewLabel));
        if (ShowNewLabel)
            InboxTaxonomy.TrackSectionViewed(
                section.SectionName.GetEnumStringValue(),
                Manager.FeaturedSectionsToRender.Index().First(one => one.Item == section).Index + 1,
                Manager.FeaturedSectionsToRender.Count
            );
    }
}
