/*
 * Filters, sorts and counts inbox messages and feature cards, keeps marks of what was seen or
 * hidden, and runs message buttons. SortedMessages is built on first read and kept in _sorted
 * until an InboxUpdateMessagesOnScreenEvent clears it, so whatever changes which messages show has
 * to dispatch that event. Seen and hidden marks live in remote storage, while delivered messages
 * and shown announcements live in Model and need Save. DoLogin waits for the first remote fetch,
 * forgets elapsed marks and then dispatches the same event, which counts deliveries and refreshes
 * the home bar.
 */
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Time;
using Lexaloo.Store;

namespace Lexaloo.People;

/// <summary>Decides which messages the player sees, which of them are new, and what their buttons do.</summary>
public sealed partial class InboxScreenUIManager
    : InjectableBaseWithModel<InboxScreenUIManagerModel>,
        IHomeBarFeature,
        IPopupSource,
        IEventSubscriber<InboxUpdateMessagesOnScreenEvent>,
        IEventSubscriber<PostPurchasePackageSuccess>
{
    /// <summary>In milliseconds.</summary>
    private const long SeenMarkLife = 14L * TimeUtils.DayInMillis;

    /// <summary>
    /// Lies below any current time, so ForgetOldMarks has to except it by name.
    /// </summary>
    private const long ForEver = -1;

    /// <summary>To who has just begun everything is new; in his first hour only presents count as news, and what others do.</summary>
    private const long FirstHour = 60 * 60 * 1000L;

    private readonly RemoteStorageFacade<RemoteStorageModel.UIInbox> _remote;
    private readonly InboxManager _inbox;
    private readonly UserManager _users;
    private readonly EconomyManager _economy;
    private readonly StoreUIManager _store;
    private readonly DeepLinkManager _links;
    private readonly NavigationManager _navigation;
    private readonly ExvoManager _experiments;
    private readonly IRAManager _layout;
    private readonly EventCarouselManager _eventCards;
    private readonly CommsCenterManager _news;
    private readonly Func<IFeatureCarouselManager?> _carousel;
    /// <summary>
    /// Null means that the list must be built anew. Time alone doesn't cause that, so a message
    /// that ends stays in it until the next update event.
    /// </summary>
    private IReadOnlyList<InboxMessageModel>? _sorted;
    /// <summary>
    /// The message whose package is being bought; it ties a later PostPurchasePackageSuccess to
    /// that message.
    /// </summary>
    private InboxMessageModel? _bought;

    /// <param name="carousel">Made later.</param>
    public InboxScreenUIManager(
        RemoteStorageManager remoteStorage,
        InboxManager inbox,
        UserManager users,
        EconomyManager economy,
        StoreUIManager store,
        DeepLinkManager links,
        NavigationManager navigation,
        ExvoManager experiments,
        IRAManager layout,
        EventCarouselManager eventCards,
        CommsCenterManager news,
        Func<IFeatureCarouselManager?> carousel
    )
    {
        _remote = remoteStorage.Facade<RemoteStorageModel.UIInbox>();
        (_inbox, _users, _economy, _store, _links) = (inbox, users, economy, store, links);
        (_navigation, _experiments, _layout) = (navigation, experiments, layout);
        (_eventCards, _news, _carousel) = (eventCards, news, carousel);
        Init(remoteStorage, inbox, users, economy, store, links, navigation, experiments, layout, eventCards, news);
    }

    /// <summary>The newest first.</summary>
    public IReadOnlyList<InboxMessageModel> SortedMessages =>
        _sorted ??= [
            .. _inbox
                .Messages.Where(CanMessageDisplay)
                .OrderByDescending(static message => message.Data.StartTimestamp),
        ];

    /// <summary>
    /// What features offer, as far as the inbox shows it: the word of the day first or what stands in its place, then other
    /// news.
    /// </summary>
    public IReadOnlyList<FeatureCarouselSectionData> FeaturedSectionsToRender =>
        [
            .. (_carousel()?.VisibleSections ?? [])
                .Where(section => IsIncluded(section.SectionName.GetEnumStringValue()))
                .OrderByDescending(RankOf),
        ];

    /// <summary>Whether all stands in one list, as home's second layout has it.</summary>
    public bool IsSingleList => _layout.IsEnabled;

    /// <summary>What runs now, for that list.</summary>
    public IReadOnlyList<EventCarouselSectionData> EventCarouselSectionsToRender =>
        [
            .. _eventCards
                .SectionsOfGamesList.Where(card => IsIncluded(card.SectionName.GetEnumStringValue()))
                .Select(card => card with { IsInInbox = true, IsNew = !HasMessageBeenSeen(card.Id) }),
        ];

    /// <summary>How many the player hasn't seen.</summary>
    public int MessagesBadgeCount => CountUnseen(SortedMessages.Select(static message => message.Id));

    public int FeaturedBadgeCount =>
        CountUnseen(
            FeaturedSectionsToRender
                .Select(IdForFeaturedSection)
                .Concat(IsSingleList ? EventCarouselSectionsToRender.Select(static card => card.Id) : [])
        );

    public int HudBadgeCount => MessagesBadgeCount + FeaturedBadgeCount;

    public string HomeBarButtonId => "InboxButton";

    public bool ShowsHomeBarButton => _inbox.IsEnabledObservable.Value;

    public NotificationBadgeModel HomeBarBadge =>
        NotificationBadgeModel.Of(RedBadgeLocation.GamesListHUDInbox, HudBadgeCount);

    private ExvoResult? Settings => _experiments.GetOptimization(ExvoOptimizations.Inbox);

    /// <summary>News that say something else than before are new again.</summary>
    public string IdForFeaturedSection(FeatureCarouselSectionData section)
    {
        var name = section.SectionName.GetEnumStringValue();
        // For news the entry's own id is appended and not the bundle's, so a changed entry gives
        // another key: having seen "name|a1" leaves "name|a2" unseen. Without content the name
        // alone is the key.
        var content =
            section.SectionName == FeatureCarouselSection.CommsChannel
                ? _news
                    .CarouselSurfacingEntries.FirstOrDefault(entry => entry.FeatureId == section.BundleId)
                    ?.GetUniqueEntryId()
                : section.BundleId;
        return content is null ? name : $"{name}|{content}";
    }

    public void OpenFromHomeBar()
    {
        InboxTaxonomy.TrackGamesListClick(HudBadgeCount);
        ShowInboxScreen();
    }

    public void ShowInboxScreen() => _navigation.NavigateTo(NavigationRoute.Inbox);

    /// <summary>
    /// The stored end isn't compared with the time here: a mark holds until ForgetOldMarks or
    /// ForgetOldAnnouncements removes it. Without a mark, CameWithPlayer may still make the id
    /// count as seen.
    /// </summary>
    public bool HasMessageBeenSeen(string id) =>
        _remote.Model.CellsSeen.TryGetValue(id, out var until) && until != 0 || CameWithPlayer(id);

    /// <param name="isForEver">Else what comes after it in its place is new, and after two weeks so is what has no end.</param>
    public void MarkMessageAsSeen(string id, bool isForEver = false) => MarkAsSeen([id], isForEver);

    public void MarkAsSeen(IEnumerable<string> ids, bool isForEver = false)
    {
        // Goes by the stored marks and not by HasMessageBeenSeen, so what merely counts as seen
        // through CameWithPlayer gets a mark of its own. An existing mark isn't prolonged, and
        // with nothing new no event is sent.
        string[] unseen = [.. ids.Where(id => !_remote.Model.CellsSeen.ContainsKey(id))];
        foreach (var id in unseen)
            _remote.Model.CellsSeen[id] = isForEver ? ForEver : EndOfMark(id);
        if (unseen.Length > 0)
            GameEventBus.Instance.Dispatch(new InboxBadgeCountUpdatedEvent());
    }

    /// <summary>The player sees it no more, on no device.</summary>
    public void MarkMessageAsHidden(string id)
    {
        // Add gives false for an id that is hidden already, which spares a needless rebuild of the
        // list.
        if (_remote.Model.CellsHidden.Add(id))
            GameEventBus.Instance.Dispatch(new InboxUpdateMessagesOnScreenEvent());
    }

    /// <summary>What a message sells.</summary>
    public PackageModel? PackageOf(InboxMessageModel message) =>
        (message.Data.CtaIap ?? "")
            .Split(',')
            .Select(_economy.GetPackageModel)
            .FirstOrDefault(static package => package is { IsIap: true } or { CoinCost: > 0 });

    /// <summary>The message's button was pressed.</summary>
    public async Task HandleCTA(InboxMessageModel message)
    {
        // The cases also ask for the data they need; a message that lacks it, such as a reward
        // without CtaReward, matches none and nothing happens.
        switch (message.Type)
        {
            case InboxMessageType.Reward when message.Data.CtaReward is { Length: > 0 } reward:
                await _links.HandleParameters(
                    new DeepLinkParameters
                    {
                        LxAction = DeepLinkAction.Navigate,
                        LxScreen = DeepLinkScreen.IncentivizedDeepLink.GetEnumStringValue(),
                        LxGrantID = reward,
                        LxInboxMessageID = message.Id,
                        LxInboxConversationMessageID = $"{message.ConvMsgId}",
                        LxWaitForOptimizations = true,
                        LxUserAuthenticationNotRequired = true,
                        LxStayONCurrentScreen = true,
                    }
                );
                break;
            case InboxMessageType.IAP when PackageOf(message) is { } package:
                // Set before the wait, because PostPurchasePackageSuccess may arrive during it and
                // clears the field. If it still holds this message afterwards, the outcome is
                // counted as a failure, except OnItsWay: then it stays set for a success that
                // comes later.
                _bought = message;
                var outcome = await _store.PurchasePackage(package, "inbox");
                if (_bought == message && outcome != PurchaseOutcome.OnItsWay)
                {
                    _bought = null;
                    InboxTaxonomy.TrackPurchaseFailure($"{outcome}", message, PlaceOf(message), SortedMessages.Count);
                }
                break;
            case InboxMessageType.Deeplink when message.Data.CtaDeeplink is { Length: > 0 } link:
                // The way back leads to the other messages.
                if (await _links.CanHandleLink(link))
                    await _links.HandleLink($"{link}&lx_stay_on_current_screen=true");
                else
                    Host.OpenAddress(link);
                break;
        }
    }

    /// <summary>How a present that a message has promised went.</summary>
    public void HandleGrant(string messageId, GrantFailureReason? failure)
    {
        if (_inbox.GetMessage(messageId) is not { } message)
            return;
        // Read before the message is hidden, since hiding rebuilds the list and PlaceOf would then
        // give 0.
        var (place, count) = (PlaceOf(message), SortedMessages.Count);
        if (failure is { } reason)
            InboxTaxonomy.TrackItemGrantFailure(reason, message, place, count);
        else
            InboxTaxonomy.TrackItemGrantSuccess(message, place, count);
        // A present that was given, claimed before or has expired has nothing left to offer; after
        // other failures the message stays and can be pressed again.
        if (failure is null or GrantFailureReason.Claimed or GrantFailureReason.Expired)
            MarkMessageAsHidden(messageId);
    }

    /// <returns>Counted from 1; 0 for one that doesn't show.</returns>
    public int PlaceOf(InboxMessageModel message) =>
        SortedMessages.Index().FirstOrDefault(one => one.Item == message) is (var place, not null) ? place + 1 : 0;

    public void OnEvent(InboxUpdateMessagesOnScreenEvent eventData)
    {
        // Cleared first, because CountDeliveries reads SortedMessages and would otherwise go
        // through the old list.
        _sorted = null;
        CountDeliveries();
        ForgetOldAnnouncements();
        GameEventBus.Instance.Dispatch(HomeBarNeedsUpdateEvent.Instance);
    }

    public void OnEvent(PostPurchasePackageSuccess eventData)
    {
        // Success with another package leaves _bought in place, so this message's own purchase can
        // still be counted.
        if (_bought is not { } message || PackageOf(message) != eventData.Package)
            return;
        _bought = null;
        InboxTaxonomy.TrackPurchaseSuccess(message, PlaceOf(message), SortedMessages.Count);
    }

    protected override void InitializeDefaults() => _nextAnnouncement = default;

    protected override void InitializeAfterHydrate()
    {
        Events.Add<InboxUpdateMessagesOnScreenEvent>(this);
        Events.Add<InboxBadgeCountUpdatedEvent>(() => GameEventBus.Instance.Dispatch(HomeBarNeedsUpdateEvent.Instance));
        // Changed cards take the way of a message update, so OnEvent above refreshes the badge and
        // other listeners to that event hear of them too.
        Events.Add<CarouselUpdatedEvent>(() => GameEventBus.Instance.Dispatch(new InboxUpdateMessagesOnScreenEvent()));
        Events.Add<EventCarouselUpdatedEvent>(() =>
            GameEventBus.Instance.Dispatch(new InboxUpdateMessagesOnScreenEvent())
        );
        Events.Add<PostPurchasePackageSuccess>(this);
    }

    protected override void DeInitializeBeforeModelReset() => (_sorted, _bought) = (null, null);

    protected override async Task DoLogin()
    {
        // What was seen on other devices isn't new here.
        await _remote.WhenFirstFetchComplete;
        // Needs the fetched marks, and comes before the event so that the counts are made without
        // the elapsed ones.
        ForgetOldMarks();
        GameEventBus.Instance.Dispatch(new InboxUpdateMessagesOnScreenEvent());
    }

    /// <summary>
    /// Presents and messages with IsOfPlayer are exempt. CreatedAtTimestamp is in seconds: for
    /// 1,000 the limit is 1,000,000 + 3,600,000 = 4,600,000 ms, and a message that started earlier
    /// counts as seen. An id without a message, such as a feature card's, takes the current time
    /// and so turns new after the first hour. Without a current user the comparison is false.
    /// </summary>
    private bool CameWithPlayer(string id) =>
        _inbox.GetMessage(id) is var message
        && message is not ({ Type: InboxMessageType.Reward } or { Data.IsOfPlayer: true })
        && (message?.Data.StartTimestamp ?? TimeUtils.ServerUnixMS())
            < _users.CurrentUser?.CreatedAtTimestamp * 1000 + FirstHour;

    /// <summary>
    /// Higher comes first, and equal ranks keep the carousel's order, as the sort is stable.
    /// </summary>
    private int RankOf(FeatureCarouselSectionData section) =>
        section.SectionName switch
        {
            FeatureCarouselSection.WOTD => 2,
            FeatureCarouselSection.CommsChannel => _news.TakesPlaceOfWord(section.BundleId) ? 2 : 1,
            _ => 0,
        };

    /// <summary>
    /// The setting is split at commas and matched exactly, so in "a, b" the second name is " b"
    /// with its space.
    /// </summary>
    private bool IsIncluded(string section) =>
        (Settings?.GetOrDefaultVariable("inbox_cells_included", "") ?? "").Split(',').Contains(section);

    /// <summary>
    /// A running message hides the one it replaces even if it doesn't show itself, so hiding the
    /// newer doesn't bring the older back. One of type IAP needs a package that PackageOf can find.
    /// </summary>
    private bool CanMessageDisplay(InboxMessageModel message) =>
        message.IsBetweenStartAndEndTimestamps
        && !_remote.Model.CellsHidden.Contains(message.Id)
        && !_inbox.Messages.Any(other => other.IsBetweenStartAndEndTimestamps && other.Data.Replaces == message.Id)
        && (message.Type != InboxMessageType.IAP || PackageOf(message) is not null)
        && _inbox.ValidateAgainstMessagePrereq(message);

    /// <summary>
    /// Zero until the first fetch is done, or the badge would count what was seen on another
    /// device.
    /// </summary>
    private int CountUnseen(IEnumerable<string> ids) =>
        _remote.WhenFirstFetchComplete.IsCompleted ? ids.Count(id => !HasMessageBeenSeen(id)) : 0;

    /// <summary>What was read stays read while it is there.</summary>
    private long EndOfMark(string id) =>
        _inbox.GetMessage(id) is { End: > 0 and var end } ? end : TimeUtils.ServerUnixMS() + SeenMarkLife;

    private void ForgetOldMarks()
    {
        var now = TimeUtils.ServerUnixMS();
        var seen = _remote.Model.CellsSeen;
        foreach (var id in seen.Keys.ToArray())
            if (seen[id] != ForEver && seen[id] < now)
                seen.Remove(id);
        // Before MessagesUpdated is set, a missing message may just not have arrived, and
        // forgetting its id would let a hidden one return.
        if (_inbox.MessagesUpdated.Value)
            _remote.Model.CellsHidden.RemoveWhere(id => _inbox.GetMessage(id) is null);
    }

    private void CountDeliveries()
    {
        // Marks of messages that are gone are dropped, so the set doesn't keep growing, and a
        // message that returns can count as delivered again.
        if (_inbox.MessagesUpdated.Value)
        {
            var known = Model.AlreadyDelivered.Count;
            Model.AlreadyDelivered.IntersectWith(_inbox.Messages.Select(MarkOf));
            if (Model.AlreadyDelivered.Count < known)
                Save();
        }
        // Add comes last in the condition: a seen message isn't recorded, and a known one gives
        // false and isn't counted twice.
        foreach (var message in SortedMessages)
            if (!HasMessageBeenSeen(message.Id) && Model.AlreadyDelivered.Add(MarkOf(message)))
            {
                InboxTaxonomy.TrackMessageReceivedSuccess(message);
                Save();
            }

        // The conversation id is part of the mark, so "gift-7" and "gift-8" are two deliveries
        // under one message id.
        static string MarkOf(InboxMessageModel message) => $"{message.Id}-{message.ConvMsgId}";
    }
}
