using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Board;

/// <summary>Shows a word to play, for one of the player's clues.</summary>
public sealed class WordClueButtonViewModel : RevealingButtonViewModel
{
    public override bool IsEnabled => Manager.IsUsable;

    public override bool IsShown => Manager.IsWordClueHintsVisible;

    public override bool ShowActivatedArrow => Manager.IsWordCluePowerUsedThisTurn;

    public override bool ShowPowerupPlusAvailableArrow => Manager.IsWordClueSuperchargeAvailable;

    public override string UpgradeKey => "gb_clue_plus";

    protected override string UpgradePackage => WordClueManager.SuperchargePackage;

    protected override float OfferDelay =>
        ModelRoot
            .ExvoManager.GetOptimization(ExvoOptimizations.WordFinderTuning)
            ?.GetOrDefaultVariable("wc_plus_autoprompt_surfacedelay", 0f)
        ?? 0;

    protected override HelperUIManager UIManager => ModelRoot.WordClueUIManager;

    protected override PowerupType PowerupType => PowerupType.WordClue;

    private static WordClueManager Manager => ModelRoot.WordClueManager;

    protected override Task<PowerupUse> Reveal() => Manager.UseWordCluePowerupAndActivateAsync();

    protected override Task<PowerupUse> Upgrade() => Manager.AttemptPurchaseWordClueSuperchargePowerupAsync();

    protected override void Toggle() => Manager.ToggleWordClueActiveOnGameboard();
}
