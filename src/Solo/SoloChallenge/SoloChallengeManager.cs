/*
 * Builds the dictionary of solo sequences from the back end's challenges and answers which of them
 * are active, upcoming or flash. DoLogin subscribes UpdateSequences to ChallengesUpdatedEvent and
 * also runs it once. Each run filters the challenges, fills SoloChallengeSequences afresh, records
 * which ids came and went, and then dispatches an event, updates the home lists and starts the
 * tile bag repair. The queries read the dictionary when they are called, so they find nothing
 * before the first run or after the reset has cleared it.
 */
using Lexaloo.Simulation.Opponents;

namespace Lexaloo.Solo;

/// <summary>
/// Knows the sequences of solo ladders, and which games are played for which of their goals. Everything is asked of the
/// back end's challenges; games are created by others.
/// </summary>
public sealed partial class SoloChallengeManager
    : InjectableBaseWithModel<SoloChallengeManagerModel>,
        ISoloChallengeManager,
        IEventSubscriber<FeatureMilestoneUpdatedEvent>
{
    private readonly IExvoManager _experiments;
    private readonly UserManager _users;
    private readonly GamesManager _games;
    private readonly SettingsManager _settings;
    private readonly PlayerStatsManager _statistics;
    private readonly ChallengesManager _challenges;
    private readonly FeatureProgressionManager _features;
    private readonly EnergyManager _energy;
    private readonly ConfigManager _config;
    private readonly RemoteStorageFacade<RemoteStorageModel.SoloChallengeCommon> _remote;

    public SoloChallengeManager(
        IExvoManager experiments,
        UserManager users,
        GamesManager games,
        SettingsManager settings,
        PlayerStatsManager statistics,
        ChallengesManager challenges,
        FeatureProgressionManager features,
        EnergyManager energy,
        ConfigManager config,
        RemoteStorageManager remoteStorage
    )
    {
        (_experiments, _users, _games, _settings) = (experiments, users, games, settings);
        (_statistics, _challenges, _features) = (statistics, challenges, features);
        (_energy, _config, _remote) = (energy, config, remoteStorage.Facade<RemoteStorageModel.SoloChallengeCommon>());
        Init(users, games, settings, statistics, challenges, features, energy, config, remoteStorage);
    }

    /// <summary>Also those that are still to come, by the ids of their challenges.</summary>
    public ObservableDictionary<int, SoloChallengeSequence> SoloChallengeSequences { get; } = [];

    /// <summary>Before, a ladder may only be missing.</summary>
    public Task WhenLaddersKnown => _challenges.AreClassicChallengesKnown.WhenValueIsTrueAsync();

    public IEnumerable<SoloChallengeSequence> UpcomingSoloChallenges =>
        SoloChallengeSequences.Values.Where(static sequence => sequence.SequenceChallengeModel.IsUpcoming);

    public IEnumerable<SoloChallengeSequence> ActiveFlashSoloChallenges =>
        GetActiveSoloChallengeSequences().Where(static sequence => sequence.IsFlashSoloChallenge);

    public SoloChallengeSequence? EarliestActiveMiniLaddersSequence =>
        GetEarliestActiveSequenceForType(SoloChallengeSequenceType.MiniLadder);

    /// <summary>
    /// The result is a lazy view of the dictionary, which UpdateSequences clears and refills; copy
    /// it to keep a result across updates.
    /// </summary>
    public IEnumerable<SoloChallengeSequence> GetActiveSoloChallengeSequences() =>
        SoloChallengeSequences.Values.Where(static sequence => sequence.SequenceChallengeModel.IsActive);

    /// <summary>
    /// Any type but Flash is taken as not flash. Among the active sequences that fit, the one that
    /// started first is returned, or null if there is none.
    /// </summary>
    public SoloChallengeSequence? GetEarliestActiveSequenceForType(SoloChallengeSequenceType type) =>
        GetActiveSoloChallengeSequences()
            .Where(sequence => sequence.IsFlashSoloChallenge == (type == SoloChallengeSequenceType.Flash))
            .MinBy(static sequence => sequence.SequenceChallengeModel.StartedAtTimestamp);

    /// <summary>
    /// Null also for a sequence that is in the dictionary but still upcoming, as only active ones
    /// are searched.
    /// </summary>
    public SoloChallengeSequence? GetActiveSoloChallengeSequenceById(int? sequenceId) =>
        GetActiveSoloChallengeSequences().FirstOrDefault(sequence => sequence.Id == sequenceId);

    public SoloChallengeSequence? GetSoloChallengeSequenceForGame(GameModel? game) =>
        game?.GameData.SoloChallengeExtraData?.ChallengeSequenceId is { } id
            ? GetActiveSoloChallengeSequenceById(id)
            : null;

    public bool IsMilestoneUnlocked() => _features.IsFeatureUnlocked(MilestoneFeatureNames.FlashSoloChallenge);

    public bool IsFlashSoloChallengeAvailable() => IsMilestoneUnlocked() && ActiveFlashSoloChallenges.Any();

    /// <summary>How the counters name a goal: by its sequence, and its place in it.</summary>
    /// <param name="goalIndex">Over the whole sequence; none for the next one.</param>
    public static string GetEventAndLevelString(SoloChallengeSequence sequence, int? goalIndex = null) =>
        $"{sequence.Id}-{(goalIndex is >= 0 ? goalIndex : sequence.LatestPlayableGoalIndex)}";

    public void OnEvent(FeatureMilestoneUpdatedEvent eventData)
    {
        if (
            eventData.UnlockedFeatureNames.Contains(MilestoneFeatureNames.FlashSoloChallenge)
            && ActiveFlashSoloChallenges.Any()
        )
            HomeLists.Update();
    }

    protected override Task DoLogin()
    {
        // The handlers are added before the direct calls below, so that experiments and challenges
        // already here are used at once and those that arrive later are handled too.
        SessionEvents.Add<ChallengesUpdatedEvent>(UpdateSequences);
        SessionEvents.Add<FeatureMilestoneUpdatedEvent>(this);
        SessionEvents.Add<ExvoExperimentsFetchedEvent>(ConfigureEnergy);
        SessionEvents.Add<EnergyUpdatedEvent>(this);
        ConfigureEnergy();
        // A back end that is near has answered already.
        UpdateSequences();
        return Task.CompletedTask;
    }

    /// <summary>
    /// Clears the dictionary so that no sequence of the old session is found afterwards.
    /// </summary>
    protected override void DeInitializeBeforeModelReset() => SoloChallengeSequences.Clear();

    private void UpdateSequences()
    {
        // Expired challenges are left out but upcoming ones stay, which UpcomingSoloChallenges
        // relies on. A challenge without config, or with another sequence type, fails the last
        // pattern.
        var sequences = _challenges
            .ChallengeMap.Values.OfType<SoloChallengeModel>()
            .Where(challenge => challenge.Type == ChallengeType.SoloSeriesSequence && _challenges.IsShown(challenge))
            .Where(static challenge => !challenge.IsExpired)
            .OrderBy(static challenge => challenge.StartedAtTimestamp)
            .Where(static challenge =>
                challenge.GetChallengeConfigData()?.Config?.SequenceType
                    is SoloChallengeSequenceTypes.MiniLadders
                        or SoloChallengeSequenceTypes.Flash
            )
            .ToList();
        // The sequence objects are made anew at each update, so one that is held from before is no
        // longer the one in the dictionary; look it up by id again.
        SoloChallengeSequences.Clear();
        foreach (var sequence in sequences)
            SoloChallengeSequences[sequence.Id] = new SoloChallengeSequence(sequence, FindLadders(sequence));
        // The dictionary has to be complete by now: the tracking compares its keys, and whoever
        // handles the event may read it.
        TrackChanges();
        GameEventBus.Instance.Dispatch(new SoloChallengeSequencesUpdatedEvent());
        HomeLists.Update();
        // Only starts the repair, which goes on after this method returns; while an earlier one is
        // still running, no second is started.
        RepairTileBags();
    }

    /// <summary>A sequence's goals name its ladders, up to the first that names none.</summary>
    private IEnumerable<SoloChallengeModel> FindLadders(SoloChallengeModel sequence) =>
        (sequence.Progress ?? [])
            .TakeWhile(static goal => goal.SubTypeNumber is not null)
            .Select(goal => _challenges.GetChallengeById(goal.SubTypeNumber))
            .OfType<SoloChallengeModel>()
            .Where(static challenge => challenge.Type == ChallengeType.SoloSeries);

    private void TrackChanges()
    {
        var known = Model.PreviouslyActiveSoloChallengeSequenceIDs;
        // Order counts here: the same ids in another order go on past this check, but then both
        // loops find nothing and only the new order is saved.
        if (known.SequenceEqual(SoloChallengeSequences.Keys))
            return;
        // With 4 and 5 known and 5 and 6 present, "6-0" is tracked as started here and "4-0" as
        // expired below.
        foreach (var id in SoloChallengeSequences.Keys.Except(known))
            SoloChallengeTaxonomy.TrackChallengeStarted($"{id}-0");
        foreach (var id in known.Except(SoloChallengeSequences.Keys))
            SoloChallengeTaxonomy.TrackChallengeExpired($"{id}-0");
        // Replaced only after both loops, which need the old list. Saving it keeps the next
        // comparison from reporting the same ids again.
        Model.PreviouslyActiveSoloChallengeSequenceIDs = [.. SoloChallengeSequences.Keys];
        Save();
    }
}
