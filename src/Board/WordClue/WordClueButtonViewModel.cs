/*
 * Connects the word clue button to WordClueManager: the state shown is read from the manager at
 * each request, and the base class calls Reveal, Upgrade and Toggle to act on it. Where a scenes
 * manager exists, the button can instead offer a clue for a scene, and a tap then goes there.
 * Listen keeps the view in step with that offer and has to be undone when the view is destroyed.
 */
namespace Lexaloo.Board;

/// <summary>Shows a word to play, for one of the player's clues.</summary>
public sealed class WordClueButtonViewModel : RevealingButtonViewModel
{
    public override bool IsEnabled => Manager.IsUsable;

    public override bool IsShown => Manager.IsWordClueHintsVisible;

    public override bool ShowActivatedArrow => Manager.IsWordCluePowerUsedThisTurn;

    public override bool ShowPowerupPlusAvailableArrow => Manager.IsWordClueSuperchargeAvailable;

    /// <summary>
    /// Without a scenes manager the comparison is null == true, hence false. The badge also goes
    /// once a clue is used this turn, so that later taps reach the normal handling again.
    /// </summary>
    public override bool ShowWatchToEarnBadge =>
        Scenes?.PowerupButtonShouldShowBadge.Value == true && IsEnabled && !ShowActivatedArrow;

    /// <summary>Offers a clue for a scene.</summary>
    public TooltipData SceneTooltip => Scenes?.WordClueTooltip.Value ?? TooltipData.Hide;

    protected override string OfferKey => "gb_clue_plus";

    /// <summary>
    /// While the search for a word is still running on the player's turn, the text says so instead
    /// of giving the base class's reason.
    /// </summary>
    public override string UnavailableKey => IsUndecided ? "gb_helper_searching" : base.UnavailableKey;

    protected override bool IsUndecided => Manager.IsSearching && IsPlayersTurn;

    protected override string? UpgradePackage => Manager.WordCluePlusPackageId;

    /// <summary>
    /// A missing optimization and a missing variable both mean no delay.
    /// </summary>
    protected override float OfferDelay =>
        ModelRoot
            .ExvoManager.GetOptimization(ExvoOptimizations.WordFinderTuning)
            ?.GetOrDefaultVariable("wc_plus_autoprompt_surfacedelay", 0f)
        ?? 0;

    protected override HelperUIManager UIManager => ModelRoot.WordClueUIManager;

    protected override PowerupType PowerupType => PowerupType.WordClue;

    protected override string ErrorDialog => "WordCluePlusPurchaseError";

    /// <summary>
    /// Null where the game has no scenes, and also when the model is already gone during
    /// OnDestroyed, so callers use ?. or check first.
    /// </summary>
    private static IWatchToEarnPowerupsUIManager? Scenes => ModelRoot?.Find<IWatchToEarnPowerupsUIManager>();

    private static WordClueManager Manager => ModelRoot.WordClueManager;

    public void OnSceneAccepted() => Scenes?.OnWordCluePressed();

    public void OnSceneTooltipHidden(SceneObject tooltip)
    {
        // A tooltip also hides because its data has turned to Hide. It counts as the player's
        // dismissal just when the data still says Show.
        if (SceneTooltip.TooltipAction == TooltipAction.Show)
            Scenes?.MarkDismissal();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        // Taking the handlers off first leaves one of each, however often the view is initialized.
        Listen(isListening: false);
        Listen(isListening: true);
    }

    protected override void OnDestroyed()
    {
        Listen(isListening: false);
        base.OnDestroyed();
    }

    protected override void HandleTap()
    {
        // The same property that draws the badge decides the tap, so what the player sees is what
        // he gets.
        if (ShowWatchToEarnBadge)
            OnSceneAccepted();
        else
            base.HandleTap();
    }

    protected override Task<PowerupUse> Reveal() => Manager.UseWordCluePowerupAndActivateAsync();

    protected override Task<PowerupUse> Upgrade() => Manager.AttemptPurchaseWordClueSuperchargePowerupAsync();

    /// <summary>The player is shown first what more there is.</summary>
    protected override bool TakeFreshGrant() => ModelRoot.TimedPowerUpManager.IsFreshlyGranted(PowerupType);

    /// <summary>Only what cost coins is counted.</summary>
    protected override void TrackToggle()
    {
        if (Manager.IsWordClueSuperchargeUsedThisTurn)
            base.TrackToggle();
    }

    protected override void Toggle() => Manager.ToggleWordClueActiveOnGameboard();

    private void Listen(bool isListening)
    {
        if (Scenes is not { } scenes)
            return;
        if (isListening)
        {
            scenes.PowerupButtonShouldShowBadge.Changed += HandleOffer;
            scenes.WordClueTooltip.Changed += HandleOffer;
        }
        else
        {
            scenes.PowerupButtonShouldShowBadge.Changed -= HandleOffer;
            scenes.WordClueTooltip.Changed -= HandleOffer;
        }
    }

    private void HandleOffer(object? sender, EventArgs? e)
    {
        NotifyProperties();
        NotifyPropertyChanged(nameof(SceneTooltip));
    }
}
