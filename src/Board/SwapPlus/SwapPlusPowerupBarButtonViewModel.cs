/*
 * Lets the player exchange tiles without ending his turn, and offers him a second exchange in the
 * same turn. A tap opens the swap rack on the parent board. When a swap has been sent, an event
 * comes back here: after the first swap of the turn it starts a delayed offer, after the second it
 * counts the letters of both. The waiting offer is held in _offer and is killed on the next sent
 * swap, on initialisation and on destruction, so that it can't fire for a board that has gone.
 */
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Board;

/// <summary>Has the player choose tiles to exchange, and he plays on.</summary>
public sealed class SwapPlusPowerupBarButtonViewModel
    : PowerupButtonBaseViewModel,
        IEventSubscriber<GamesUpdatedEvent>,
        IEventSubscriber<PendingPartialMoveSendSuccessEvent>
{
    private Tween? _offer;
    /// <summary>
    /// True from the "view" answer until another answer reaches HandleAnswer.
    /// </summary>
    private bool _isOffering;

    public override bool IsEnabled => ModelRoot.SwapPlusManager.IsUsable;

    public override bool ShowActivatedArrow => GameboardState?.Simulation.IsSwapPlusUsedThisTurn == true;

    public override bool ShowPowerupPlusAvailableArrow => IsEnabled && ShowActivatedArrow;

    public override bool IsOffering => _isOffering;

    /// <summary>
    /// ShowActivatedArrow is true only when there is a GameboardState, so the state can be read
    /// here without a check.
    /// </summary>
    public override int CoinCost =>
        ShowActivatedArrow
            ? ModelRoot.SwapPlusManager.GetSwapPlusSuperchargeCoinCost(GameboardState!.GameType)
            : base.CoinCost;

    /// <summary>He chooses tiles before he pays.</summary>
    public override string TryKey => "gb_helper_try";

    /// <summary>
    /// In the player's own turn HandleUnavailable goes to the base only when the opponent's version
    /// is the obstacle, so the turn alone is enough to pick the text.
    /// </summary>
    public override string UnavailableKey =>
        GameboardState!.Simulation.IsLocalPlayersTurn ? "gb_swap_plus_old_opponent" : base.UnavailableKey;

    protected override HelperUIManager UIManager => ModelRoot.SwapPlusUIManager;

    protected override PowerupType PowerupType => PowerupType.SwapPlus;

    protected override int RemainingUses => ModelRoot.SwapPlusManager.SwapPlusInventoryCount;

    /// <summary>The game knows of a swap a moment after the board.</summary>
    public void OnEvent(GamesUpdatedEvent eventData)
    {
        if (eventData.Games.Contains(GameboardState?.Simulation.Game))
            NotifyProperties();
    }

    /// <summary>A swap counts from now on. After the first one of a turn the player may want another.</summary>
    public void OnEvent(PendingPartialMoveSendSuccessEvent eventData)
    {
        // Events of other games and other partial moves return before the kill, so they leave a
        // waiting offer running.
        if (
            GameboardState?.Simulation is not { } simulation
            || eventData.Game != simulation.Game
            || eventData.ProductIdentifier is not (PartialMoveType.SwapPlus or PartialMoveType.SwapPlusTimedPowerup)
        )
            return;
        _offer?.Kill();
        simulation.GetSwappedLettersCurrentMove(out var first, out var second);
        // The second string stays empty until the player has swapped twice. After one swap the
        // offer is timed; after two, both strings are filled and are counted instead.
        if (second == "")
            _offer = Tweens.Call(ModelRoot.SwapPlusUIManager.OfferDelay, OfferAnother);
        else
            SwapPlusTaxonomy.TrackSwapPlusSuperchargeUpgradeStats(
                eventData.Game,
                ModelRoot.SwapPlusManager.IsInTimedSwapPlusTrackingContext,
                eventData.MoveIdx,
                first,
                second
            );
    }

    protected override void HandleTap()
    {
        // A tap during a payment is dropped. OfferAnother comes through here too, and then the
        // supercharge rack opens, because the first swap is already used.
        if (!ModelRoot.PowerupManager.IsPaying.Value)
            (ParentViewModel as GameboardViewModel)?.ShowSwapRack(
                ShowActivatedArrow ? SwapRackKind.SwapPlusSupercharge : SwapRackKind.SwapPlus
            );
    }

    protected override void HandleUnavailable()
    {
        var code = ModelRoot.SwapPlusManager.GetErrorCodeForDisablingSwapPlusButton(GameboardState!);
        if (code == SwapPlusErrorCodes.OpponentSwapPlusUnsupported && GameboardState!.Simulation.Game is GameModel game)
        {
            ModelRoot.SwapPlusManager.SaveOpponentSupportedVersionToGame(game);
            SwapPlusTaxonomy.TrackOpponentInOldClient();
        }
        // The exact reason is shown only in the player's own turn. In the opponent's turn the base
        // answers, whatever the code is.
        if (GameboardState!.Simulation.IsLocalPlayersTurn && code != SwapPlusErrorCodes.OpponentSwapPlusUnsupported)
            ModelRoot.SwapPlusUIManager.ShowError(
                GameboardState,
                // Nothing forbids it, but it can't be bought.
                code == SwapPlusErrorCodes.Success
                    ? SwapPlusErrorCodes.PackageNotFound
                    : code
            );
        else
            base.HandleUnavailable();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        // An offer left from an earlier initialisation would otherwise run against the new board.
        _offer?.Kill();
        Events.Add<GamesUpdatedEvent>(this);
        Events.Add<PendingPartialMoveSendSuccessEvent>(this);
        if (GameboardState?.Simulation.Game is GameModel game)
            ModelRoot.SwapPlusUIManager.AttemptShowSwapPlusNowAvailableTooltip(game);
    }

    protected override void OnDestroyed()
    {
        _offer?.Kill();
        base.OnDestroyed();
    }

    /// <summary>Unless he does something else already.</summary>
    private void OfferAnother()
    {
        // Much can change during the delay, so everything is checked again when it is over.
        // TakeUpgradeOffer stands last, so it is reached only when nothing else prevents the
        // offer.
        if (
            !ShowPowerupPlusAvailableArrow
            || ModelRoot.PowerupManager.IsPaying.Value
            || ModelRoot.DialogManager.IsShowingOverlayDialog.Value
            || ModelRoot.ActiveTooltipManager.HasSceneAnActiveTooltip()
            || ParentViewModel is not GameboardViewModel { IsMoveStaged: false, IsSwapping: false }
            || !ModelRoot.SwapPlusUIManager.TakeUpgradeOffer(GameboardState!.GameType)
        )
            return;
        // A hint reports back to HandleAnswer. The rack opened directly does not, so no auto
        // prompt is counted for it here.
        if (ModelRoot.SwapPlusUIManager.OffersByHint)
            GameEventBus.Instance.Dispatch(new HelperFtueEvent(PowerupType, "helper_hint_swap_again", HandleAnswer));
        else
            HandleTap();
    }

    private void HandleAnswer(PowerupType type, string what)
    {
        _isOffering = what == "view";
        NotifyPropertyChanged(nameof(IsOffering));
        if (what == "click")
        {
            // The word is replaced only after the comparisons above, so a click is counted as
            // "timed_upgrade" or "normal_upgrade".
            ModelRoot.SwapPlusUIManager.HandleUpgraded(GameboardState!.GameType);
            what = SwapPlusTaxonomy.GetUpgrade(ModelRoot.SwapPlusManager.IsInTimedSwapPlusTrackingContext);
        }
        HelperTaxonomy.TrackAutoPrompt(type, what);
    }
}
