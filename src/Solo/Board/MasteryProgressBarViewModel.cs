using Lexaloo.Simulation;

namespace Lexaloo.Solo;

/// <summary>How near the player's points are to each of the three stars. Stars count only for whoever wins.</summary>
public sealed class MasteryProgressBarViewModel : BoardPartViewModel, IEventSubscriber<SimulationChangedEvent>
{
    /// <summary>Where the stars stand, as parts of the bar.</summary>
    private static readonly float[] Places = [0.2f, 0.65f, 1];

    private int[] _starThresholds = [];
    private int _currentProgress;
    private bool _hasTooltipToShow;
    private bool _isFirstSight;

    public float ProgressBarWidth => FindPlace(_starThresholds, _currentProgress);

    /// <summary>Whether each star is reached.</summary>
    public IReadOnlyList<bool> Stars => [.. _starThresholds.Select(threshold => _currentProgress >= threshold)];

    public int PointsRequiredForMastery => _starThresholds.LastOrDefault();

    public TooltipData ShouldShowMasteryTooltip { get; private set; } = TooltipData.Hide;

    /// <summary>How many points it takes has just stood on the card before the first game.</summary>
    public string MasteryTooltipKey =>
        _isFirstSight ? "solo_stars_first"
        : IsLastStarNear ? "solo_stars_near"
        : "solo_stars_hint";

    public IReadOnlyDictionary<string, object?> MasteryReplacements =>
        new Dictionary<string, object?>
        {
            ["points"] = PointsRequiredForMastery - (IsLastStarNear ? _currentProgress : 0),
        };

    private bool IsLastStarNear =>
        _starThresholds is [_, var second, var last] && _currentProgress >= second && _currentProgress < last;

    /// <summary>Between two stars lies the same way, however many points it takes.</summary>
    public static float FindPlace(IReadOnlyList<int> thresholds, int points)
    {
        var (reached, place) = (0, 0f);
        foreach (var (threshold, next) in thresholds.Zip(Places))
        {
            if (points < threshold)
                return place + (next - place) * Math.Max(points - reached, 0) / (threshold - reached);
            (reached, place) = (threshold, next);
        }
        return place;
    }

    public void OnProgressBarTap()
    {
        if (Simulation?.Game is GameModel game)
            SoloChallengeTaxonomy.TrackMasteryBarTooltipClicked(game, Stars.Count(static isReached => isReached));
        ShowTooltip();
    }

    public void OnEvent(SimulationChangedEvent eventData)
    {
        if (
            eventData
                is not { SimulationUpdateReason: SimulationUpdateReason.PlayerMadeMove, Simulation: var simulation }
            || simulation != Simulation
            || simulation.LocalPlayerScore == _currentProgress
        )
            return;
        var wasNear = IsLastStarNear;
        Show(simulation.LocalPlayerScore);
        // The last star coming near is worth a word.
        _hasTooltipToShow = IsLastStarNear && !wasNear && simulation.GetRemainingMoveCount() > 0;
    }

    protected override void TakeState(GameboardUIStateChangedEvent change)
    {
        // The first time before he lays a word, once he has seen the opponent's.
        if (change.IsAtRest && ModelRoot.SoloChallengeUIManager.TakeFirstSightOfStars())
            ShowTooltip(isFirstSight: true);
        if (
            change.NextState == GameboardUIState.AnimatingMasteryBar
            && Simulation?.GameOverReason != GameOverReason.Win
        )
            Show(0);
        if (change.PreviousState != GameboardUIState.AnimatingOpponentMove || !_hasTooltipToShow)
            return;
        _hasTooltipToShow = false;
        ShowTooltip();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<SimulationChangedEvent>(this);
        if (Simulation?.Game is GameModel game)
            _starThresholds = [.. ModelRoot.SoloChallengeManager.GetGoalModelForGame(game)?.StarThresholds ?? []];
        Show(Simulation?.LocalPlayerScore ?? 0);
    }

    private void Show(int points)
    {
        _currentProgress = points;
        NotifyPropertyChanged(nameof(ProgressBarWidth));
        NotifyPropertyChanged(nameof(Stars));
        NotifyPropertyChanged(nameof(PointsRequiredForMastery));
    }

    private void ShowTooltip(bool isFirstSight = false)
    {
        _isFirstSight = isFirstSight;
        ShouldShowMasteryTooltip = TooltipData.Show();
        NotifyPropertyChanged(nameof(ShouldShowMasteryTooltip));
    }
}
