/*
 * Keeps the score of the best possible move and rates other scores as a share of it. A change of
 * the simulation makes that score unknown until PossibleMovesChangedEvent brings a new one, and
 * OnPossibleScoreUpdated then tells listeners to rate again. Finished moves are passed to
 * CountMoveMade, which compares them with the same score. Following the player's time starts after
 * the model is hydrated and stops before it is reset.
 */
using Brisko.Schedulers;
using Lexaloo.Common.Time;
using Lexaloo.Simulation;

namespace Lexaloo.Board;

/// <summary>Rates words against the best one that the player could lay now, for the time that he has switched it on.</summary>
public sealed partial class WordStrengthManager
    : InjectableBaseWithModel<WordStrengthManager.SavedModel>,
        IEventSubscriber<SimulationChangedEvent>,
        IEventSubscriber<PossibleMovesChangedEvent>
{
    /// <summary>
    /// Lies below 1, so GetStrength answers 0, and no counted move can equal it, since those score
    /// more than 0.
    /// </summary>
    private const int BestPossibleScoreUnknown = -1;

    private readonly IExvoManager _experiments;
    private readonly GameboardManager _gameboard;
    private int _bestPossibleScore = BestPossibleScoreUnknown;

    /// <param name="scenes">Made later.</param>
    public WordStrengthManager(
        IExvoManager experiments,
        GameboardManager gameboard,
        EconomyManager economy,
        RemoteStorageManager remoteStorage,
        Scheduler scheduler,
        Func<ISceneOffers?> scenes
    )
    {
        (_experiments, _gameboard, _economy, _scenes) = (experiments, gameboard, economy, scenes);
        (_remoteStorage, _scheduler) = (remoteStorage, scheduler);
        _remote = remoteStorage.Facade<RemoteStorageModel.WordStrengthMeter>();
        Init(gameboard, economy, remoteStorage);
    }

    /// <summary>Words can be rated now.</summary>
    public event Action? OnPossibleScoreUpdated;

    /// <summary>
    /// False without a board. The daily challenge needs a second experiment besides the meter's
    /// own.
    /// </summary>
    public bool IsEnabled =>
        _gameboard.GameboardState is { GameType: var game }
        && GameMode.Of(game).HasWordMeter
        && IsEnabledInExperiment
        && (game != GameType.DailyChallenge || IsForDailyChallenge);

    /// <summary>Words are marked in all games, also where there is no meter.</summary>
    public bool IsEnabledInExperiment => Optimization.IsOn("wsm_enabled");

    private bool IsForDailyChallenge => _experiments.IsOn(ExvoOptimizations.DailyChallenge, "wsm_available");

    private ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.WordStrengthMeterV2);

    /// <returns>1 for the best word; 0 for none, or while nobody knows.</returns>
    public float GetStrength(int points) =>
        _bestPossibleScore < 1 ? 0 : Math.Clamp(GetNormalizedStrength((float)points / _bestPossibleScore), 0, 1);

    /// <summary>
    /// Without a configured mapping the share passes through unchanged: 15 points against a best of
    /// 30 stay 0.5.
    /// </summary>
    public float GetNormalizedStrength(float strength) =>
        Optimization?.GetJSONVariable<WordStrengthModelConfig>("model_config")?.Map(strength) ?? strength;

    /// <summary>
    /// Tests the higher limit first, and a strength equal to a limit reaches it. A limit of 80 in
    /// the experiment is compared as 0.8.
    /// </summary>
    public WordStrengthThreshold GetWordStrengthThreshold(float strength) =>
        strength >= Percent("hi_sound_ws_threshold") ? WordStrengthThreshold.High
        : strength >= Percent("mid_sound_ws_threshold") ? WordStrengthThreshold.Medium
        : WordStrengthThreshold.Low;

    public void OnEvent(SimulationChangedEvent eventData)
    {
        if (
            eventData is { SimulationUpdateReason: SimulationUpdateReason.PlayerMadeMove, IsPartialMove: false }
            && GameMode.Of(eventData.Simulation.Game.GameType).HasWordMeter
            && _gameboard.GameSimulation?.LastMoveHistory is { Score: > 0 and var points }
        )
            CountMoveMade(points);
        // Must come after CountMoveMade, which needs the best score from before the move to tell
        // whether the player found it.
        _bestPossibleScore = BestPossibleScoreUnknown;
    }

    public void OnEvent(PossibleMovesChangedEvent eventData)
    {
        // Takes the first move as the best without searching, so it relies on the collector's
        // order. An empty list leaves the score unknown.
        _bestPossibleScore = eventData.MovesCollector.Moves is [var best, ..] ? best.Score : BestPossibleScoreUnknown;
        OnPossibleScoreUpdated?.Invoke();
    }

    protected override void InitializeAfterHydrate()
    {
        Events.Add<SimulationChangedEvent>(this);
        Events.Add<PossibleMovesChangedEvent>(this);
        _remote.Model.LastActivationTimeMS.Changed += FollowTime;
        _moments = new Moments(_scheduler);
        _moments.Changed += FollowTime;
        // Picks up time that was already running. It needs _moments, which therefore has to be
        // made first; later calls come from a changed activation time or from _moments.
        FollowTime(null, null);
    }

    protected override void DeInitializeBeforeModelReset()
    {
        // Detached before the flags are cleared, so that a later change of the activation time
        // can't set them again.
        _remote.Model.LastActivationTimeMS.Changed -= FollowTime;
        _moments?.Dispose();
        (_isTimeRunning, _wasActive) = (false, false);
        _bestPossibleScore = BestPossibleScoreUnknown;
    }

    public sealed class SavedModel
    {
        public bool IsHidden { get; set; }
    }

    /// <summary>
    /// Turns a percentage into a share; a missing variable gives 0.
    /// </summary>
    private float Percent(string variable) => (Optimization?.GetOrDefaultVariable(variable, 0f) ?? 0) * 0.01f;
}
