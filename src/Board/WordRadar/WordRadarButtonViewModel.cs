/*
 * Connects the radar's button with WordRadarManager, which holds the state that the button reads.
 * The base class gets the two asynchronous actions from here, Reveal for the radar and Upgrade for
 * the better one, as well as the toggle that shows or hides a radar. Nothing is stored here, so
 * each property gives the manager's present answer.
 */
namespace Lexaloo.Board;

/// <summary>Shows where words can be played, for one of the player's radars.</summary>
public sealed class WordRadarButtonViewModel : RevealingButtonViewModel
{
    public override bool IsEnabled => Manager.IsUsable;

    public override bool IsShown => Manager.IsWordRadarVisible;

    public override bool ShowActivatedArrow => Manager.IsWordRadarActivated;

    public override bool ShowPowerupPlusAvailableArrow => Manager.IsWordRadarPlusAvailable;

    protected override string OfferKey => "gb_radar_plus";

    /// <summary>
    /// The order matters: an unfinished search on the player's own turn comes first, then the base
    /// class's reasons, and the last text is left for turns that aren't his.
    /// </summary>
    public override string UnavailableKey =>
        IsUndecided ? "heatmap_tooltip_disabled_unknown"
        : IsPlayersTurn ? base.UnavailableKey
        : "heatmap_tooltip_disabled_title";

    protected override bool IsUndecided => Manager.IsSearching && IsPlayersTurn;

    protected override string? UpgradePackage => Manager.WordRadarPlusPackageId;

    /// <summary>
    /// The delay is 1 both without an experiment and with one that lacks the variable.
    /// </summary>
    protected override float OfferDelay =>
        ModelRoot
            .ExvoManager.GetOptimization(ExvoOptimizations.HeatMap)
            ?.GetOrDefaultVariable("autoPrompt_surfaceDelay", 1)
        ?? 1;

    protected override HelperUIManager UIManager => ModelRoot.WordRadarUIManager;

    protected override PowerupType PowerupType => PowerupType.WordRadar;

    protected override string ErrorDialog => "WordRadarPlusPurchaseError";

    private static WordRadarManager Manager => ModelRoot.WordRadarManager;

    protected override Task<PowerupUse> Reveal() => Manager.CheckAndActivateWordRadar();

    protected override Task<PowerupUse> Upgrade() => Manager.ActivateWordRadarPlus();

    protected override void TrackReuse() => WordRadarTaxonomy.TrackHeatMapActivated(isReuse: true);

    /// <summary>
    /// While a timed radar is active for this game, the same step is counted a second time among
    /// the timed powerups.
    /// </summary>
    protected override void TrackSelector(string what, int? cost = null)
    {
        base.TrackSelector(what, cost);
        if (ModelRoot.PowerupManager.IsTimedPowerupActiveForCurrentGame(PowerupType))
            TimedPowerupTaxonomy.TrackRadarTooltip(
                what,
                ModelRoot.TimedPowerUpManager.IsTimedPowerUpEnabled(PowerupType)
            );
    }

    /// <summary>
    /// The manager then decides whether the radar goes too, as one that was paid for stays.
    /// </summary>
    protected override void HandleExpired()
    {
        base.HandleExpired();
        Manager.HandleTimedWordRadarExpired();
    }

    protected override void Toggle() => Manager.ToggleWordRadarVisibility();
}
