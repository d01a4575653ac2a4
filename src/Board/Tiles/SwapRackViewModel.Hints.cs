namespace Lexaloo.Board;

// What the player is told about keeping his turn.
public partial class SwapRackViewModel
{
    private const string KeepTurnHint = "gb_tooltip_promote_swap_plus";
    private const float KeepTurnHintDelay = 1.5f;

    private Tween? _hint;

    public TooltipData EnableTooltip { get; private set; } = TooltipData.Hide;

    public string LockKeyDescription { get; private set; } = KeepTurnHint;

    /// <summary>He has kept it already, as often as a turn allows.</summary>
    public bool HasKeptTurn =>
        _wasForTurn
        && State is { Simulation.IsLocalPlayersTurn: true } state
        && ModelRoot.SwapPlusManager.GetErrorCodeForDisablingSwapPlusButton(state)
            is SwapPlusErrorCodes.SwapPlusAlreadyUsedThisTurn
                or SwapPlusErrorCodes.SwapPlusSuperchargeAlreadyUsedThisTurn;

    public bool ShowsKeepTurn => OffersToKeepTurn || HasKeptTurn;

    private void ShowHint(string key)
    {
        (LockKeyDescription, EnableTooltip) = (key, TooltipData.Show());
        NotifyPropertyChanged(nameof(EnableTooltip));
        SwapPlusTaxonomy.TrackSwapPlusUpsellTooltipViewed(Game, isReminderTooltip: key == KeepTurnHint, Owned);
    }

    /// <summary>
    /// Once, to whoever chooses tiles and would give up his turn. On a tablet it would lie on his tiles.
    /// </summary>
    private void HintLater()
    {
        _hint?.Kill();
        if (Count > 0 && !KeepsTurn && OffersToKeepTurn && !Display.IsTablet)
            _hint = Tweens.Call(KeepTurnHintDelay, () =>
            {
                if (_gameboardViewModel!.IsSwapping && ModelRoot.SwapPlusUIManager.TakeHint(KeepTurnHint))
                    ShowHint(KeepTurnHint);
            });
    }
}
