using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Board;

/// <summary>Shows where words can be played, for one of the player's radars.</summary>
public sealed class WordRadarButtonViewModel : RevealingButtonViewModel
{
    public override bool IsEnabled => Manager.IsUsable;

    public override bool IsShown => Manager.IsWordRadarVisible;

    public override bool ShowActivatedArrow => Manager.IsWordRadarActivated;

    public override bool ShowPowerupPlusAvailableArrow => Manager.IsWordRadarPlusAvailable;

    public override string UpgradeKey => "gb_radar_plus";

    protected override string UpgradePackage => WordRadarManager.PlusPackage;

    protected override float OfferDelay =>
        ModelRoot
            .ExvoManager.GetOptimization(ExvoOptimizations.HeatMap)
            ?.GetOrDefaultVariable("autoPrompt_surfaceDelay", 1)
        ?? 1;

    protected override HelperUIManager UIManager => ModelRoot.WordRadarUIManager;

    protected override PowerupType PowerupType => PowerupType.WordRadar;

    private static WordRadarManager Manager => ModelRoot.WordRadarManager;

    protected override Task<PowerupUse> Reveal() => Manager.CheckAndActivateWordRadar();

    protected override Task<PowerupUse> Upgrade() => Manager.ActivateWordRadarPlus();

    protected override void Toggle() => Manager.ToggleWordRadarVisibility();
}
