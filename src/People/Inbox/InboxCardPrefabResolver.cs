namespace Lexaloo.People;

/// <summary>Not everything in the list is a message.</summary>
public sealed class InboxCardPrefabResolver : PrefabResolverBase<InboxCardType, ViewModelBase>
{
    protected override InboxCardType GetSwitchDataFromObject(object? data) =>
        data is WotdFeaturedInboxCard ? InboxCardType.WOTD : InboxCardType.Message;
}
