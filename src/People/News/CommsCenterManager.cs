/*
 * Reads the news entries from an experiment's configuration and filters them for the player by
 * date, cooldown, payment and link. The parsed array stays in _entries until a fetch names this
 * experiment or the model is reset, while the filter runs anew at each read. _shown holds the ids
 * of the carousel cards announced last. ShowChanges compares against it and lets Tell dispatch the
 * carousel event only on a difference; a fetch calls Tell directly.
 */
using Brisko.Schedulers;
using Lexaloo.Common.Json;
using Lexaloo.Common.Time;

namespace Lexaloo.People;

/// <summary>Knows which news there are, and shows each at its time.</summary>
public sealed class CommsCenterManager
    : InjectableBaseWithModel<CommsCenterManagerModel>,
        IFeatureCarouselFeature,
        IWotdTakeover,
        IEventSubscriber<ExvoExperimentsFetchedEvent>
{
    private const long DaysToPruneSurfacingRecords = 30;

    private readonly ExvoManager _experiments;
    private readonly EconomyManager _economy;
    private readonly DeepLinkManager _links;
    private readonly FeatureProgressionManager _progression;
    /// <summary>
    /// Asked only when a link to the goals is judged. It may give null, and then the link isn't
    /// held against the entry.
    /// </summary>
    private readonly Func<IGoalsLinks?> _goals;
    private readonly Moments _moments;
    /// <summary>
    /// Null means not read yet. An empty array means read and nothing found, so it isn't parsed
    /// again.
    /// </summary>
    private CommsCenterEntryDataModel[]? _entries;
    private string[] _shown = [];

    public CommsCenterManager(
        ExvoManager experiments,
        EconomyManager economy,
        DeepLinkManager links,
        FeatureProgressionManager progression,
        Scheduler scheduler,
        Func<IGoalsLinks?> goals
    )
    {
        _goals = goals;
        (_experiments, _economy, _links, _progression) = (experiments, economy, links, progression);
        _moments = Own(new Moments(scheduler));
        Own(new DataFlowAction(ShowChanges, invokeNow: false, _moments));
        Init(experiments, economy, links, progression);
    }

    public FeatureCarouselSection SectionName => FeatureCarouselSection.CommsChannel;

    public int CardCount => CarouselSurfacingEntries.Count;

    public bool IsCommsCenterEnabled =>
        Settings.IsOn("master_on") && _progression.IsFeatureUnlocked(MilestoneFeatureNames.CommsCenter);

    /// <summary>Those with a card above the games, the oldest first.</summary>
    public IReadOnlyList<CommsCenterEntryDataModel> CarouselSurfacingEntries =>
        [.. AllEntries.Where(static entry => !entry.DisableCarouselSurfacing)];

    /// <summary>With those to which only links lead.</summary>
    public IReadOnlyList<CommsCenterEntryDataModel> AllEntries =>
        IsInitialized.Value ? [.. Entries.Where(ShouldShow).OrderBy(static entry => entry.StartDate)] : [];

    /// <summary>One of the news stands where the word of the day would.</summary>
    public bool IsWotdTakeoverActive => CarouselSurfacingEntries.Any(static entry => entry.WotdTakeover);

    public bool TakesPlaceOfWord(string? featureId) =>
        CarouselSurfacingEntries.Any(entry => entry.WotdTakeover && entry.FeatureId == featureId);

    private ExvoResult? Settings => _experiments.GetOptimization(ExvoOptimizations.CommsCenter);

    private CommsCenterEntryDataModel[] Entries =>
        !IsCommsCenterEnabled
            ? []
            : _entries ??= Settings?.GetJSONVariable<CommsCenterEntryDataModel[]>(
                "configuration",
                LexaJsonSerializer.ServerResponseSettings
            ) ?? [];

    /// <summary>
    /// The number counts in the list as filtered at this very call, in the order of
    /// CarouselSurfacingEntries. One outside that list throws.
    /// </summary>
    string? IFeatureCarouselFeature.GetBundleId(int card) => CarouselSurfacingEntries[card].FeatureId;

    /// <summary>Asks for what is new since the last time.</summary>
    public Task FetchNews() => _experiments.FetchNewsExperiments();

    /// <summary>The player has seen the entry's page.</summary>
    public void RecordSurfacing(string featureId)
    {
        // The record must be there before ShowChanges, which can then find the entry on cooldown
        // and take its card away.
        Model.FeatureIdSurfacingRecord[featureId] = TimeUtils.ServerUnixMS();
        Save();
        ShowChanges();
    }

    public void OnEvent(ExvoExperimentsFetchedEvent eventData)
    {
        if (!eventData.ExperimentNames.Contains(ExvoOptimizations.CommsCenter.Name))
            return;
        // Tell reads the entries again, so the old ones have to go first. ShowChanges wouldn't do
        // here: it compares only ids and would miss new content under an old id.
        _entries = null;
        Tell();
    }

    protected override void InitializeAfterHydrate()
    {
        Events.Add<ExvoExperimentsFetchedEvent>(this);
        Events.Add<InboxChangedHubletEvent>(() => FetchNews().DoNotAwait(Log<CommsCenterManager>.Instance));
        Events.Add<FeatureMilestoneUpdatedEvent>(ShowChanges);
        // 30 + 1 days back: a page seen 31 days ago or earlier loses its record, so that the
        // dictionary doesn't keep every page for good.
        var oldest = TimeUtils.ServerUnixMS() - (DaysToPruneSurfacingRecords + 1) * TimeUtils.DayInMillis;
        Model.FeatureIdSurfacingRecord = Model
            .FeatureIdSurfacingRecord.Where(seen => seen.Value > oldest)
            .ToDictionary();
    }

    protected override void DeInitializeBeforeModelReset() => (_entries, _shown) = (null, []);

    /// <summary>
    /// Who has no ads needs ShowForPayers, everyone else ShowForFree. The link is judged only for
    /// entries of the DeepLink kind.
    /// </summary>
    private bool ShouldShow(CommsCenterEntryDataModel entry) =>
        IsActiveAndNotOnCooldown(entry)
        && (_economy.HasNoAds() ? entry.ShowForPayers : entry.ShowForFree)
        && !(entry.CtaType.Value == CommsCenterCtaType.DeepLink && LeadsNowhere(entry.CtaLink));

    /// <summary>
    /// The end is exclusive: an entry is out as soon as its EndDate has come.
    /// </summary>
    private bool IsActiveAndNotOnCooldown(CommsCenterEntryDataModel entry) =>
        _moments.HasCome(entry.StartDate) && !_moments.HasCome(entry.EndDate) && !IsOnCooldown(entry);

    /// <summary>
    /// No cooldown or no record means false. Seen at 1,000,000 ms with 10 minutes, the moment asked
    /// for is 1,000,000 + 600,000 + 1 = 1,600,001. The L makes the product a long, so that many
    /// minutes don't overflow an int.
    /// </summary>
    private bool IsOnCooldown(CommsCenterEntryDataModel entry) =>
        entry.CooldownMinutes > 0
        && Model.FeatureIdSurfacingRecord.TryGetValue(entry.FeatureId, out var seen)
        && !_moments.HasComeMS(seen + entry.CooldownMinutes * 60_000L + 1);

    /// <summary>Whether the link brings a package that the player has, or goals that offer him nothing.</summary>
    private bool LeadsNowhere(string? link)
    {
        if (string.IsNullOrEmpty(link))
            return false;
        var parameters = _links.ParseNormalLinkParameters(link);
        // Null is no objection on either side: an unknown package isn't purchased, and missing
        // goals don't make the link invalid. In both cases the entry stays.
        return parameters.LxGrantID is { Length: > 0 } package && _economy.GetPackageModel(package)?.Purchased == true
            || parameters is { LxAction: DeepLinkAction.Navigate, LxScreenEnum: DeepLinkScreen.PersonalGoalsScreen }
                && _goals()?.IsDeepLinkValid(parameters) == false;
    }

    private void ShowChanges()
    {
        // The order counts too: the same ids in another sequence are a change.
        if (!CarouselSurfacingEntries.Select(static entry => entry.FeatureId).SequenceEqual(_shown))
            Tell();
    }

    private void Tell()
    {
        // Set before the event goes out, so that a listener that leads back to ShowChanges finds
        // no difference and starts no second round.
        _shown = [.. CarouselSurfacingEntries.Select(static entry => entry.FeatureId)];
        GameEventBus.Instance.Dispatch(CarouselNeedsUpdateEvent.Instance);
    }
}
