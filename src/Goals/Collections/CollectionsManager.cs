/*
 * Keeps the player's copy of the collections in Model and answers what is active, what may be
 * displayed and how many tokens he holds. DoLogin subscribes to the session's events, begins the
 * request for prices without waiting, awaits the collections and then records the day's
 * statistics. Later events begin the requests again, and an alarm does so when an active
 * collection ends. The Mark and Forget methods change a collection's flags and counts and save at
 * once. At logout the alarm, the player number and the fetch state are reset before the model is.
 */
using Brisko.Schedulers;
using Lexaloo.Common.Time;
using Lexaloo.People;

namespace Lexaloo.Goals;

/// <summary>
/// Knows the collections, what of them is the player's, and what his tokens can buy. The back end alone counts: here is a copy.
/// </summary>
public sealed partial class CollectionsManager
    : InjectableBaseWithModel<CollectionsManagerModel>,
        ICollectionsShelf,
        IEventSubscriber<WarmLaunchedEvent>,
        IEventSubscriber<CoinProductsUpdatedEvent>,
        IEventSubscriber<ExvoExperimentsFetchedEvent>,
        IEventSubscriber<ChangedElsewhereEvent>
{
    private readonly IExvoManager _experiments;
    private readonly ConfigManager _config;
    private readonly EconomyManager _economy;
    private readonly CustomTilesManager _tiles;
    private readonly ICollectionsService _service;
    private readonly FeatureProgressionManager _features;
    private readonly HttpService _documents;
    private readonly QSRServiceSettings _app;
    private readonly RepeatedRequest _fetching;
    private readonly RepeatedRequest _fetchingPrices;
    /// <summary>
    /// One alarm for the whole model: AwaitEnd sets it for whichever active collection ends first.
    /// </summary>
    private readonly Alarm _end;

    /// <summary>Answers for an earlier player are thrown away.</summary>
    private int _player;

    public CollectionsManager(
        IExvoManager experiments,
        ConfigManager config,
        EconomyManager economy,
        CustomTilesManager tiles,
        ICollectionsService service,
        FeatureProgressionManager features,
        HttpService documents,
        QSRServiceSettings app,
        Scheduler scheduler,
        IReadOnlyObservable<bool> isOnline,
        Outbox outbox
    )
    {
        (_experiments, _config, _economy, _tiles) = (experiments, config, economy, tiles);
        (_service, _features, _documents, _app) = (service, features, documents, app);
        _end = Own(new Alarm(scheduler));
        _fetching = Own(new RepeatedRequest(isOnline, TryFetchCollections));
        // Knowledge is handed the repeated request, so _fetching has to be made before it. The
        // lambda reads Model when it is called, not here.
        AreKnown = Own(new Knowledge(isOnline, () => Model.Collections.Count > 0, _fetching));
        _fetchingPrices = Own(new RepeatedRequest(isOnline, TryFetchPrices));
        // The collection is looked up by its id when the late unlock is reported, not when it was
        // sent. An id that the model doesn't hold gives null.
        outbox.WhenLate<CollectionUnlock>(this, (unlock, _) => Refresh(GetCollectionModel(unlock.Collection)));
        Init(config, economy, tiles, features);
    }

    /// <summary>Without the season there is nothing to pay with.</summary>
    public bool CollectionsEnabled => Optimization.IsOn() && _experiments.IsOn(ExvoOptimizations.SeasonPass);

    public bool EnabledExcessTokens => Optimization.IsOn("enabled_excess_tokens");

    /// <summary>
    /// Evaluated anew at each enumeration, over the live dictionary. Whoever may change
    /// Model.Collections while going through it has to copy it first.
    /// </summary>
    public IEnumerable<CollectionModel> ActiveCollections =>
        CollectionsEnabled ? Model.Collections.Values.Where(static collection => collection.IsActive()) : [];

    /// <summary>Whether the back end has told which there are.</summary>
    public Knowledge AreKnown { get; }

    /// <summary>
    /// The &amp;&amp; binds before the ||: either the feature is on and the answer is still
    /// awaited, or there is something to display. In both cases the rewards pass must be unlocked
    /// too. So this can be true while the list is still empty.
    /// </summary>
    public bool HasCollections =>
        (CollectionsEnabled && AreKnown.IsAwaited || GetCollectionsToDisplay().Count > 0)
        && _features.IsFeatureUnlocked(MilestoneFeatureNames.RewardsPass);

    private ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.Collections);

    public CollectionModel? GetCollectionModel(string? collectionId) =>
        string.IsNullOrEmpty(collectionId) ? null : Model.Collections.GetValueOrDefault(collectionId);

    /// <summary>Those that run come first, the latest of them before the others.</summary>
    public IReadOnlyList<CollectionModel> GetCollectionsToDisplay() =>
        CollectionsEnabled
            ?
            [
                .. Model
                    .Collections.Values.Where(static collection =>
                        collection.IsActive() || collection.ShouldShowWhenExpired
                    )
                    .OrderByDescending(static collection => collection.TimeRemainingInSeconds > 0)
                    .ThenByDescending(static collection => collection.StartedAtTimestamp),
            ]
            : [];

    /// <param name="token">Also that which prizes name as long as they wait.</param>
    public CollectionModel? GetActiveCollectionByCollectionCoinIdentifier(string? token) =>
        ActiveCollections.FirstOrDefault(collection =>
            token == EconomyManager.CollectionsCoinPrefix || collection.CollectionCoins.Contains(token ?? "")
        );

    /// <summary>
    /// The amount lives in the economy, as the remaining uses of the collection's token; nothing is
    /// kept here that would have to be brought up to date.
    /// </summary>
    public int GetCoinBalance(CollectionModel? collection) => _economy.GetRemainingUses(collection?.Token);

    /// <summary>
    /// The count decides which collection is reminded of next, and zero is part of what makes a
    /// collection news.
    /// </summary>
    public void MarkReminderDialogSurfaced(CollectionModel collection)
    {
        collection.ReminderDialogSurfaceCount++;
        Save();
    }

    /// <summary>
    /// Takes back one MarkReminderDialogSurfaced and has to be paired with it, or the count falls
    /// below what was shown. Clearing HasAnnouncedEnd lets the end be announced again.
    /// </summary>
    public void ForgetReminderDialog(CollectionModel collection)
    {
        collection.ReminderDialogSurfaceCount--;
        collection.HasAnnouncedEnd = false;
        Save();
    }

    public void MarkCapstoneUnlockAnimationSeen(CollectionModel collection)
    {
        collection.HasSeenCapstoneUnlockAnimation = true;
        Save();
    }

    public void MarkCollectionAsViewed(CollectionModel collection)
    {
        // The flag belongs to this collection and stops it from being news. The time below is one
        // for all collections, and holds back reminders of any of them during the cooldown.
        collection.HasBeenViewed = true;
        Model.LastViewedCollectionTimestampMilliseconds = TimeUtils.ServerUnixMS();
        Save();
    }

    public void OnEvent(WarmLaunchedEvent eventData)
    {
        // The marks are cleared before the fetch begins, so that it finds no collection marked as
        // fetched in this session.
        foreach (var collection in Model.Collections.Values)
            collection.SessionDataFetched = false;
        FetchCollections(force: false).DoNotAwait(Log<CollectionsManager>.Instance);
    }

    /// <summary>Whoever has tokens gets to where they come from, however little he has played.</summary>
    private void UnlockSeason()
    {
        // Runs on inventory updates and when feature progress becomes ready, because either may
        // come last. The last condition keeps it from overriding again once the pass is unlocked.
        if (
            CollectionsEnabled
            && _economy.HasCollectionTokens
            && _features.IsFeatureProgressionReadyObservable.Value
            && !_features.IsFeatureUnlocked(MilestoneFeatureNames.RewardsPass)
        )
            _features.OverrideUnlockFeature(MilestoneFeatureNames.RewardsPass);
    }

    /// <summary>Collections with a token that nobody knew were left out.</summary>
    public void OnEvent(CoinProductsUpdatedEvent eventData)
    {
        if (_hasLeftOut)
            FetchCollections(force: true).DoNotAwait(Log<CollectionsManager>.Instance);
    }

    public void OnEvent(ExvoExperimentsFetchedEvent eventData) =>
        _fetchingPrices.Begin().DoNotAwait(Log<CollectionsManager>.Instance);

    public void OnEvent(ChangedElsewhereEvent eventData)
    {
        if (!eventData.IsAbout(HubletChangedElsewhereResponse.Collections))
            return;
        // ToList makes a copy, because ActiveCollections reads the live dictionary and adding to
        // that during the loop would throw. The refreshes aren't awaited, so one needn't end
        // before the next begins.
        foreach (var collection in ActiveCollections.ToList())
            Refresh(collection).DoNotAwait(Log<CollectionsManager>.Instance);
    }

    protected override async Task DoLogin()
    {
        // Subscribing comes before the await below, so that events sent while the collections are
        // being fetched are heard. TrackDay comes last because it counts what the model then
        // holds.
        SessionEvents.Add<WarmLaunchedEvent>(this);
        SessionEvents.Add<ChangedElsewhereEvent>(this);
        SessionEvents.Add<InventoryUpdatedEvent>(UnlockSeason);
        SessionEvents.Add<CoinProductsUpdatedEvent>(this);
        SessionEvents.Add<ExvoExperimentsFetchedEvent>(this);
        SessionEvents.Add(UnlockSeason, _features.IsFeatureProgressionReadyObservable);
        _fetchingPrices.Begin().DoNotAwait(Log<CollectionsManager>.Instance);
        await FetchCollections(force: false);
        TrackDay();
    }

    /// <summary>Another one begins then.</summary>
    private void AwaitEnd()
    {
        // Expiry is in seconds and the alarm takes milliseconds: 1,700,000,000 becomes
        // 1,700,000,000,000. With no active collection the alarm is left as it was.
        if (ActiveCollections.MinBy(static collection => collection.ExpiryAtTimestamp) is { } next)
            _end.SetFor(next.ExpiryAtTimestamp * 1000, () =>
                FetchCollections(force: true).DoNotAwait(Log<CollectionsManager>.Instance)
            );
    }

    protected override void DeInitializeBeforeModelReset()
    {
        _end.Cancel();
        // Moving the number on sets requests under way apart from those of the next player, who
        // starts with nothing fetched, nothing left out and nothing known.
        _player++;
        (_lastFetch, _hasLeftOut, AreKnown.Value) = (0, false, false);
    }

    /// <summary>Once a day, what the player has to spend.</summary>
    private void TrackDay()
    {
        var last = Model.LastSessionRecordedTimestampMilliseconds;
        var now = TimeUtils.ServerDateTime();
        // Calendar days are compared, not spans of 24 hours: a record at 23:50 doesn't stop
        // another at 00:10. Zero means that nothing was recorded yet.
        if (!CollectionsEnabled || last > 0 && TimeUtils.Epoch.AddMilliseconds(last).Date == now.Date)
            return;
        // Saved before the loop, so the day counts as recorded even when no collection is active
        // and nothing is sent.
        Model.LastSessionRecordedTimestampMilliseconds = TimeUtils.ServerUnixMS();
        Save();
        // One statistic goes out for each active collection, with the same two totals. If three
        // others aren't active and two of those have their capstone, each carries its own balance,
        // 3 and 2.
        var ended = Model.Collections.Values.Where(static collection => !collection.IsActive()).ToList();
        foreach (var collection in ActiveCollections)
            CollectionTaxonomy.TrackSessionStat(
                GetCoinBalance(collection),
                ended.Count,
                ended.Count(static one => one.IsCapstoneUnlocked)
            );
    }
}
