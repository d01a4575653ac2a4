using Lexaloo.Board;
using Lexaloo.Simulation;

namespace Lexaloo.Store;

/// <summary>
/// Offers a word clue for a scene before the player's first move in a game, once his own are used up. Whoever closes the
/// hint sees it later and later.
/// </summary>
public sealed class WatchToEarnPowerupsUIManager
    : InjectableBaseWithModel<WatchToEarnPowerupsModel>,
        IWatchToEarnPowerupsUIManager,
        IPopupSource,
        IEventSubscriber<SimulationChangedEvent>
{
    private readonly WatchToEarnUIManager _scenes;
    private readonly ExvoManager _experiments;
    private readonly GameboardManager _gameboard;
    private readonly WordClueManager _clues;
    private readonly PowerupManager _helpers;
    private readonly IProtoDatabase _rows;
    private readonly Observable<bool> _isOffered = new(false);
    private readonly Observable<TooltipData> _tooltip = new(TooltipData.Hide);

    public WatchToEarnPowerupsUIManager(
        WatchToEarnUIManager scenes,
        ExvoManager experiments,
        GameboardManager gameboard,
        WordClueManager clues,
        PowerupManager helpers,
        IProtoDatabase rows
    )
    {
        (_scenes, _experiments, _gameboard, _rows) = (scenes, experiments, gameboard, rows);
        (_clues, _helpers) = (clues, helpers);
        Init(scenes, experiments, gameboard, clues, helpers);
    }

    public IReadOnlyObservable<bool> PowerupButtonShouldShowBadge => _isOffered;

    public IReadOnlyObservable<TooltipData> WordClueTooltip => _tooltip;

    public IEnumerable<PopupConfig> Popups => [new("WatchToEarnVision", ShouldShowTooltip, ShowTooltip)];

    /// <summary>A scene was seen, but the player had left the board, or the game had ended. The next tap on the button gives the clue.</summary>
    private bool IsOwed => _scenes.IsOwed(WatchToEarnSurfacingPoint.WatchToEarnPowerups);

    private bool CanOffer =>
        _experiments.IsOn(ExvoOptimizations.WatchToEarn, "WatchToEarnPowerupsEnabled")
        && _clues is { IsUsable: true, IsWordCluePowerUsedThisTurn: false }
        && _helpers.GetRemainingUses(PowerupType.WordClue) == 0
        && !_helpers.IsTimedPowerupActiveForCurrentGame(PowerupType.WordClue)
        && _gameboard.GameboardState is { GameType: GameType.Classic, Simulation.Game: GameModel { Moves.Count: <= 1 } }
        && _scenes.IsValid(WatchToEarnSurfacingPoint.WatchToEarnPowerups);

    public void OnWordCluePressed()
    {
        WatchToEarnPowerupsTaxonomy.TrackWatchToEarnPowerupsTooltipPlayerResponse("watch", Model.TimesDismissedInARow);
        ShowWatchToEarnPowerupsAd().DoNotAwait(Log<WatchToEarnPowerupsUIManager>.Instance);
    }

    public void MarkDismissal()
    {
        Model.TimesDismissedInARow++;
        Save();
        EndOffer();
        WatchToEarnPowerupsTaxonomy.TrackWatchToEarnPowerupsTooltipPlayerResponse(
            "dismiss",
            Model.TimesDismissedInARow
        );
    }

    /// <summary>The offer is for one move only.</summary>
    public void OnEvent(SimulationChangedEvent eventData)
    {
        if (IsOwed)
            _isOffered.Value = true;
        else if (_isOffered.Value && !CanOffer)
            EndOffer();
    }

    protected override void InitializeAfterHydrate() => Events.Add<SimulationChangedEvent>(this);

    protected override void DeInitializeBeforeModelReset() => EndOffer();

    private bool ShouldShowTooltip()
    {
        if (!CanOffer || IsOwed)
            return false;
        if (Model.TimesDismissedInARow == 0)
            return true;
        var waits = _rows
            .GetDataByType<ProtoWatchToEarnPowerupsBackOffConfig>()
            .Values.FirstOrDefault(wait => wait.TimesPlayerHasDismissedTooltip == Model.TimesDismissedInARow);
        if (waits is null)
            return false;
        if (Model.TimesNotShown >= waits.TimesToWaitUntilShowingTooltipAgain)
            return true;
        Model.TimesNotShown++;
        Save();
        return false;
    }

    private void ShowTooltip()
    {
        Model.TimesNotShown = 0;
        Save();
        WatchToEarnPowerupsTaxonomy.TrackWatchToEarnPowerupsTooltipShown();
        _scenes.ReportSurfaced(WatchToEarnSurfacingPoint.WatchToEarnPowerups);
        _isOffered.Value = true;
        _tooltip.Value = TooltipData.Show();
    }

    private void EndOffer()
    {
        _tooltip.Value = TooltipData.Hide;
        _isOffered.Value = false;
    }

    private async Task ShowWatchToEarnPowerupsAd()
    {
        Model.TimesDismissedInARow = 0;
        Save();
        var board = _gameboard.GameboardState;
        // The button goes on to offer it until a scene was seen: the next tap must cost nothing.
        _tooltip.Value = TooltipData.Hide;
        if (
            !await _scenes.ShowWatchToEarn(WatchToEarnSurfacingPoint.WatchToEarnPowerups, shouldShowRewardDialog: false)
            || _gameboard.GameboardState != board
            // The opponent may have given up meanwhile.
            || !_clues.IsUsable
        )
            return;
        EndOffer();
        WatchToEarnPowerupsTaxonomy.TrackWatchToEarnPowerupsVisionGranted();
        _scenes.MarkGiven(WatchToEarnSurfacingPoint.WatchToEarnPowerups);
        _clues.ActivateWordClue();
    }
}
