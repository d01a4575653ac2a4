using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;
using Brisko.ObservableFramework;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;
using Lexaloo.Game;

namespace Lexaloo.Ui;

/// <summary>Gives a new player one feature after another, the more moves he makes.</summary>
public sealed class FeatureProgressionManager
    : InjectableBaseWithModel<FeatureProgressionManagerModel>,
        IFeatureProgressionManager,
        IPopupSource,
        IEventSubscriber<WillNavigateEvent>,
        IEventSubscriber<ExvoExperimentsFetchedEvent>,
        IEventSubscriber<SessionStarted>
{
    private readonly ExvoManager _experiments;
    private readonly PlayerStatsManager _statistics;
    private readonly FtueFlagManager _flags;
    private readonly GameboardManager _board;
    private readonly Func<ConversationManager> _talks;
    private readonly Func<IAchievementsManager?> _achievements;
    private readonly Func<IInGameEventsUIManager?> _inGameEvents;
    private readonly Observable<bool> _isReady = new(false);
    private readonly Observable<bool> _hasAllByMoves = new(false);
    private bool _knowsExperiment;
    private Task _updating = Task.CompletedTask;

    /// <param name="talks">Made later, as the features.</param>
    public FeatureProgressionManager(
        ExvoManager experiments,
        PlayerStatsManager statistics,
        FtueFlagManager flags,
        GameboardManager board,
        Func<ConversationManager> talks,
        Func<IAchievementsManager?> achievements,
        Func<IInGameEventsUIManager?> events
    )
    {
        (_experiments, _statistics, _flags) = (experiments, statistics, flags);
        (_board, _talks, _achievements, _inGameEvents) = (board, talks, achievements, events);
        Init(experiments, statistics, flags);
    }

    /// <summary>The back end knows what the player has by his moves.</summary>
    public IReadOnlyObservable<bool> IsFeatureProgressionReadyObservable => _isReady;

    /// <summary>The player's moves are counted, and he has what they have brought him.</summary>
    public IReadOnlyObservable<bool> HasAllByMoves => _hasAllByMoves;

    public IEnumerable<PopupConfig> Popups => [new("ChatUnlockedGameboardTooltip", ShouldShowChatUnlockTooltip, () =>
            {
                GameEventBus.Instance.Dispatch(ChatUnlockedTooltipEvent.Instance);
                // Not every board has the way to a talk.
                return Model.HasSeenChatUnlockTooltip;
            })];

    private ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.FeatureProgression);

    private bool IsEnabled => Optimization.IsOn();

    /// <summary>By their moves, the fewest first.</summary>
    private IReadOnlyList<MilestoneConfig>? Milestones =>
        Optimization?.GetJSONVariable<List<MilestoneConfig>>("milestone_config");

    public int MovesMade => _statistics.GetLoggedInUserStats()?.AllTotalMoves ?? 0;

    /// <summary>Whether the player has a feature yet. Nobody has any before the experiments are known.</summary>
    public bool IsFeatureUnlocked(MilestoneFeatureNames feature)
    {
        if (!_knowsExperiment)
            return false;
        if (!IsEnabled)
            return true;
        if (_flags.FlagDataReady.Value)
            return _flags.GetFeatureFlagState(feature) ?? HasMovesFor(feature);
        Update(forceUnlock: true);
        return Model.Unlocked.Contains(feature);
    }

    /// <summary>Whether he is known to lack it. Until the back end says so, that is what this device remembers.</summary>
    public bool IsFeatureLocked(MilestoneFeatureNames feature) =>
        !IsFeatureUnlocked(feature) && (Model.Unlocked.Count > 0 || !_flags.FlagDataReady.IsAwaited);

    /// <returns>With how many moves players get it.</returns>
    public int MovesFor(MilestoneFeatureNames feature) =>
        Milestones?.FirstOrDefault(milestone => milestone.Features.Contains(feature))?.Moves ?? 0;

    /// <summary>Gives a feature to a player who already uses it, however few moves he has made.</summary>
    public void OverrideUnlockFeature(MilestoneFeatureNames feature)
    {
        Unlock([feature]).DoNotAwait(Log<FeatureProgressionManager>.Instance);
        if (!IsEnabled)
            return;
        var (current, next) = GetTaxonomyData();
        FeatureProgressionTaxonomy.FeatureUnlocked(feature, true, MovesTo(next), MovesMade, current);
    }

    /// <returns>The last milestone that the player has reached, or the first, and the one to come.</returns>
    public (int CurrentMilestoneIndex, MilestoneConfig? NextMilestoneConfig) GetTaxonomyData()
    {
        if (Milestones is not { } milestones)
            return (0, null);
        var moves = MovesMade;
        for (var i = 0; i < milestones.Count; i++)
            if (milestones[i].Moves > moves)
                return (Math.Max(i - 1, 0), milestones[i]);
        return (milestones.Count - 1, null);
    }

    /// <summary>Not to who has found it by himself, nor at a game's end, whose result would lie over it.</summary>
    public bool ShouldShowChatUnlockTooltip() =>
        _board.GameSimulation?.Game is GameModel { IsAgainstBot: false, IsGameOver: false }
        && IsFeatureUnlocked(MilestoneFeatureNames.Chat)
        && !Model.HasSeenChatUnlockTooltip
        && !_talks().HasTalked;

    public void MarkChatUnlockTooltipAsSeen()
    {
        FeatureProgressionTaxonomy.ChatUnlockedView(GetTaxonomyData().CurrentMilestoneIndex);
        Model.HasSeenChatUnlockTooltip = true;
        Save();
    }

    /// <summary>The player knows what achievements are.</summary>
    public bool HasSeenAchievementsUnlockDialog => Model.HasSeenAchievementsUnlockDialog;

    public async Task<bool> ShouldShowAchievementsUnlockDialog()
    {
        if (!IsFeatureUnlocked(MilestoneFeatureNames.Achievements) || Model.HasSeenAchievementsUnlockDialog)
            return false;
        if (_achievements() is not { } achievements)
            return false;
        await achievements.FetchAchievementProgress();
        return true;
    }

    public void MarkAchievementsUnlockDialogAsSeen() =>
        Save(static model => model.HasSeenAchievementsUnlockDialog = true);

    public void ForgetAchievementsUnlockDialog() => Save(static model => model.HasSeenAchievementsUnlockDialog = false);

    public bool IsBadgeFeatureLocationEnabled(RedBadgeLocation location) =>
        location switch
        {
            RedBadgeLocation.Achievements => IsFeatureUnlocked(MilestoneFeatureNames.Achievements),
            RedBadgeLocation.Events => _inGameEvents()?.ShouldShowRedBadges() ?? true,
            RedBadgeLocation.Leaderboard => IsFeatureUnlocked(MilestoneFeatureNames.Leaderboards),
            RedBadgeLocation.StoreText => IsFeatureUnlocked(MilestoneFeatureNames.QStore),
            RedBadgeLocation.Guilds
            or RedBadgeLocation.GuildsChat
            or RedBadgeLocation.GuildsLeaderboard
            or RedBadgeLocation.GuildsStore => IsFeatureUnlocked(MilestoneFeatureNames.Clubs),
            _ => true,
        };

    public void OnEvent(WillNavigateEvent eventData)
    {
        switch (eventData.ToNavRoute.Route.Route)
        {
            case NavigationRoute.Games:
                Update(forceUnlock: false);
                break;
            // These screens say how many moves open them.
            case NavigationRoute.Clubs when !IsFeatureUnlocked(MilestoneFeatureNames.Clubs):
            case NavigationRoute.Standings when !IsFeatureUnlocked(MilestoneFeatureNames.Leaderboards):
                CountMoves().DoNotAwait(Log<FeatureProgressionManager>.Instance);
                break;
        }
    }

    public void OnEvent(ExvoExperimentsFetchedEvent eventData)
    {
        if (!eventData.ExperimentNames.Contains(ExvoOptimizations.FeatureProgression.Name))
            return;
        _knowsExperiment = true;
        Update(forceUnlock: false);
        HandleCount();
    }

    public void OnEvent(SessionStarted eventData)
    {
        if (!IsEnabled)
            return;
        var (current, next) = GetTaxonomyData();
        FeatureProgressionTaxonomy.SessionStart(MovesTo(next), MovesMade, current);
    }

    protected override void InitializeAfterHydrate()
    {
        Events.Add<WillNavigateEvent>(this);
        Events.Add<ExvoExperimentsFetchedEvent>(this);
        Events.Add<SessionStarted>(this);
        _knowsExperiment = Optimization != null;
        _isReady.Value = _hasAllByMoves.Value = false;
        Update(forceUnlock: true);
        Events.Add(HandleCount, _statistics.AreMovesCounted);
    }

    /// <summary>Until the back end has taken the flag of a new player.</summary>
    private bool HasMovesFor(MilestoneFeatureNames feature) => MovesMade >= MovesFor(feature);

    private int MovesTo(MilestoneConfig? next) => next is null ? 0 : next.Moves - MovesMade;

    private async Task CountMoves()
    {
        if (await _statistics.FetchLoggedInUserStats())
            Update(forceUnlock: false);
    }

    private void HandleCount() => TakeCount().DoNotAwait(Log<FeatureProgressionManager>.Instance);

    /// <summary>At a start the count may come last.</summary>
    private async Task TakeCount()
    {
        if (!_statistics.AreMovesCounted.Value || !_knowsExperiment)
            return;
        // What is under way may not know it.
        await _updating;
        Update(forceUnlock: false);
        await _updating;
        _hasAllByMoves.Value = _statistics.AreMovesCounted.Value;
    }

    /// <param name="forceUnlock">Tells the back end of everything that the player has, and not only of what is new.</param>
    private void Update(bool forceUnlock)
    {
        if (!_updating.IsCompleted)
            return;
        _updating = UpdateMilestonesAsync(forceUnlock);
        _updating.DoNotAwait(Log<FeatureProgressionManager>.Instance);
    }

    private async Task UpdateMilestonesAsync(bool forceUnlock)
    {
        await _flags.FlagDataReady.WhenValueIsTrueAsync();
        if (_knowsExperiment)
            await UpdateMilestones(forceUnlock);
    }

    private async Task UpdateMilestones(bool forceUnlock)
    {
        if (!IsEnabled)
        {
            _isReady.Value = true;
            _flags.SetFeatureFlagData(Enum.GetValues<MilestoneFeatureNames>(), isUnlocked: true);
            return;
        }
        if (Milestones is not { Count: > 0 } milestones)
        {
            Log<FeatureProgressionManager>.Error("feature_progression: Missing milestone config data.");
            return;
        }
        var (current, next) = GetTaxonomyData();
        var reached = Math.Min(current + 1, milestones.Count - 1);
        var unlocked = new List<MilestoneFeatureNames>();
        var locked = new List<MilestoneFeatureNames>();
        foreach (var milestone in milestones)
        {
            if (MovesMade < milestone.Moves)
            {
                locked.AddRange(milestone.Features.Where(feature => _flags.GetFeatureFlagState(feature) is null));
                continue;
            }
            foreach (var feature in milestone.Features)
            {
                if (_flags.GetFeatureFlagState(feature) == true && !forceUnlock)
                    continue;
                unlocked.Add(feature);
                if (!forceUnlock)
                    FeatureProgressionTaxonomy.FeatureUnlocked(feature, false, MovesTo(next), MovesMade, reached);
            }
            if (unlocked.Count > 0 && !forceUnlock)
                FeatureProgressionTaxonomy.MilestoneUnlocked(unlocked, MovesTo(next), MovesMade, reached);
        }
        _isReady.Value = true;
        // The next pass must see what this one has changed.
        var isLocked = locked.Count == 0 ? Task.FromResult(true) : _flags.SetFeatureFlagDataAsync(locked, false);
        if (unlocked.Count > 0)
            await Unlock(unlocked);
        await isLocked;
        RememberUnlocked();
    }

    /// <summary>For a start without a connection.</summary>
    private void RememberUnlocked()
    {
        if (!_flags.FlagDataReady.Value)
            return;
        var unlocked = Enum.GetValues<MilestoneFeatureNames>().Where(IsFeatureUnlocked).ToHashSet();
        if (Model.Unlocked.SetEquals(unlocked))
            return;
        Model.Unlocked = unlocked;
        Save();
    }

    /// <summary>Tells whoever shows the features. What the player had before he has also when the back end hears nothing.</summary>
    private async Task Unlock(IReadOnlyList<MilestoneFeatureNames> features)
    {
        await _flags.SetFeatureFlagDataAsync(features, true);
        MilestoneFeatureNames[] unlocked = [.. features.Where(IsFeatureUnlocked)];
        if (unlocked.Length > 0)
            GameEventBus.Instance.Dispatch(new FeatureMilestoneUpdatedEvent(unlocked));
        RememberUnlocked();
    }
}
