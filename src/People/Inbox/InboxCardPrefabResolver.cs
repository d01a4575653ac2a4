/*
 * Picks the template for an inbox entry: event cards go to their own resolver, the rest are sorted
 * into an InboxCardType for the base class.
 */
namespace Lexaloo.People;

/// <summary>Not everything in the list is a message. Events bring their own cards.</summary>
public sealed class InboxCardPrefabResolver : PrefabResolverBase<InboxCardType, ViewModelBase>
{
    [Set, RequireField]
    public EventCarouselSectionResolver Events { get; set; } = null!;

    public override ViewModelBase? Resolve(object? data) =>
        data is EventCarouselSectionData ? Events.Resolve(data) : base.Resolve(data);

    /// <summary>
    /// An announcement gets its large card in the single list alone; in the other layout, or
    /// without a ModelRoot, it falls through to Message, as do null and unknown data.
    /// </summary>
    protected override InboxCardType GetSwitchDataFromObject(object? data) =>
        data switch
        {
            WotdFeaturedInboxCard => InboxCardType.WOTD,
            FeatureCarouselSectionData => InboxCardType.Feature,
            InboxMessageModel { Data.IsAnnouncement: true }
                when ModelRoot.Instance?.InboxScreenUIManager.IsSingleList == true => InboxCardType.Announcement,
            _ => InboxCardType.Message,
        };
}
