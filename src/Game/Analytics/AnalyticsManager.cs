/*
 * Passes what features report on to the track service and packs the loose names into a Taxonomy.
 * Counters and named events are first held against a set of skipped names, which comes from the
 * "counters" variable of an experiment; associations, sessions, milestones and message clicks go
 * through unchecked. The set is read at initialization and again when fetched experiments include
 * TaxonomySampling. Until a set is known, nothing is skipped.
 */
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.EventBus.Interfaces;
using Brisko.Plenk.Services.Track;
using Lexaloo.App;
using Lexaloo.Common.Tasks;

namespace Lexaloo.Game;

/// <summary>The door through which features tell what happens. An experiment may say that some of it isn't worth telling.</summary>
public sealed class AnalyticsManager : InjectableBase, IAnalyticsManager, IEventSubscriber<ExvoExperimentsFetchedEvent>
{
    private readonly TrackServiceBase _trackService;
    private readonly IExvoManager _experiments;
    /// <summary>
    /// A function and not an id, so that each event carries whoever is logged in when it is built.
    /// </summary>
    private readonly Func<Pid> _player;
    /// <summary>
    /// Replaced as a whole by LearnWhatToSkip, not changed in place. An entry is "counter",
    /// "counter:kingdom" or "counter:kingdom:phylum".
    /// </summary>
    private HashSet<string> _skipped = [];

    /// <param name="player">Who is logged in.</param>
    public AnalyticsManager(TrackServiceBase trackService, ExvoManager experiments, Func<Pid> player)
    {
        (_trackService, _experiments, _player) = (trackService, experiments, player);
        // Comes last because InitializeInternal reads _experiments, which must be set by then.
        Init(experiments);
    }

    public void LogCounterEvent(
        string counter,
        long? value = null,
        string? kingdom = null,
        string? phylum = null,
        string? clazz = null,
        string? family = null,
        string? genus = null,
        string? attribute = null
    )
    {
        if (!IsSkipped(counter, kingdom, phylum))
            _trackService.LogCount(counter, value, new Taxonomy(kingdom, phylum, clazz, family, genus), attribute);
    }

    public void LogAssociateEvent(
        string key,
        Snid? overrideSnid = null,
        string? kingdom = null,
        string? phylum = null,
        string? clazz = null,
        string? family = null,
        string? value1 = null,
        long? value2 = null,
        long? value3 = null,
        string? value4 = null
    ) =>
        _trackService.LogAssociate(
            key,
            value1,
            new Taxonomy(kingdom, phylum, clazz, family),
            value2,
            value3,
            value4,
            overrideSnid: overrideSnid
        );

    /// <summary>An event with a name of its own.</summary>
    public void LogEvent(
        string eventName,
        string counter,
        long? value = null,
        string? kingdom = null,
        string? phylum = null,
        string? clazz = null,
        string? family = null,
        string? genus = null,
        string? attribute = null
    )
    {
        // The event's own name plays no part in the check, so one entry silences a counter and
        // also the named events that carry it.
        if (IsSkipped(counter, kingdom, phylum))
            return;
        // The caller neither waits for the sending nor learns how it ended.
        _trackService
            .LogEvent(
                new TrackEventBuilder(eventName, "1.0.0")
                    .Datum("counter", counter)
                    .Datum("value", value)
                    .In(new Taxonomy(kingdom, phylum, clazz, family, genus))
                    .Datum("attribute", attribute)
                    .Datum("userID", _player().Value)
                    .Build()
            )
            .DoNotAwait(Log<AnalyticsManager>.Instance);
    }

    public void LogSessionEvent(
        DateTime start,
        DateTime end,
        DateTime? activeTime = null,
        Taxonomy? taxonomy = null,
        string? attribute = null
    ) => _trackService.LogSession(start, end, activeTime, taxonomy, attribute);

    public void LogMilestoneEvent(string milestone, string? value) => _trackService.LogMilestone(milestone, value);

    public void LogNotificationMessageClick(MessageClick click) => _trackService.LogMessageClick(click);

    public void OnEvent(ExvoExperimentsFetchedEvent eventData)
    {
        // A fetch that doesn't name this experiment leaves the set as it is.
        if (eventData.ExperimentNames.Contains(ExvoOptimizations.TaxonomySampling.Name))
            LearnWhatToSkip();
    }

    protected override void InitializeInternal()
    {
        // Reading once right after subscribing covers experiments that were fetched earlier, for
        // which no event comes any more.
        Events.Add<ExvoExperimentsFetchedEvent>(this);
        LearnWhatToSkip();
    }

    /// <summary>
    /// For "word_wheel", "gameboard" and "hint", any of "word_wheel", "word_wheel:gameboard" and
    /// "word_wheel:gameboard:hint" is enough to skip. Class, family and genus don't count. A null
    /// kingdom leaves its place empty, as in "word_wheel:". The look at Count spares building these
    /// strings while nothing is skipped.
    /// </summary>
    private bool IsSkipped(string counter, string? kingdom, string? phylum) =>
        _skipped.Count > 0
        && (
            _skipped.Contains(counter)
            || _skipped.Contains($"{counter}:{kingdom}")
            || _skipped.Contains($"{counter}:{kingdom}:{phylum}")
        );

    /// <summary>Without word of it, what was known last holds.</summary>
    private void LearnWhatToSkip() =>
        _skipped = _experiments
            .GetOptimization(ExvoOptimizations.TaxonomySampling)
            ?.GetJSONVariable<HashSet<string>>("counters")
            ?? _skipped;
}
