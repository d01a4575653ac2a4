/*
 * Runs the rack where the player gathers tiles to exchange, either giving up his turn or keeping
 * it. Where the tiles lie is known to the GameboardState; this class moves them and derives its
 * count, texts and price from there and from the current kind. InitializeInternal sets the kind,
 * Toggle moves tiles, and OnSwapMoveClicked either swaps and passes at once or awaits
 * SwapAndPlayOn. Leaving goes through Leave, and through TakeBackAndLeave first when the tiles
 * must return.
 */
using Lexaloo.Common.Time;

namespace Lexaloo.Board;

/// <summary>
/// The player taps the tiles to give back: they rise out of the rack. The board waits in the shade meanwhile.
/// </summary>
public sealed partial class SwapRackViewModel : ViewModelBase
{
    /// <summary>
    /// Null until InitializeInternal has run with a board as parent; State and Game are null as
    /// long as it is.
    /// </summary>
    private GameboardViewModel? _gameboardViewModel;
    private SwapRackKind _kind;
    /// <summary>
    /// Keeps the kind it was opened with while _kind changes, so a player who switched to keeping
    /// his turn can still be offered the way back.
    /// </summary>
    private bool _wasForTurn;

    /// <summary>After a prize it costs nothing.</summary>
    private bool _isFree;

    /// <summary>The player sees that for the first time.</summary>
    private bool _introducesFreeSwap;

    private Moments? _moments;

    /// <summary>Brings it up to the tiles, and takes it back.</summary>
    [Set, RequireField]
    public GameboardDialogTweenController? TweenController { get; set; }

    /// <summary>Nothing on it can be touched before it has arrived.</summary>
    [Set, RequireField]
    public Group? CanvasGroup { get; set; }

    /// <summary>It is there, or on its way.</summary>
    public bool IsShown { get; private set; }

    /// <summary>What was chosen is being paid for, so it can't change.</summary>
    public bool IsBusy { get; private set; }

    public int Count => State?.GetTilesOnSwapRack().Count ?? 0;

    public bool EnableSwapButton => Count > 0;

    /// <summary>What the button says.</summary>
    public string TextKey =>
        Count switch
        {
            0 => "gb_swap",
            1 => "gb_swap_one",
            _ => "gb_swap_many",
        };

    /// <summary>
    /// The order matters: a free swap is named before owned ones are looked at. A SwapPlus that is
    /// neither free nor owned, and a supercharge with none owned, get the price text.
    /// </summary>
    public string BodyKey =>
        _kind switch
        {
            SwapRackKind.Swap => GiveUpTurnTexts.Of(State?.Simulation, "gb_swap_body"),
            SwapRackKind.SwapPlus when _isFree => "gb_swap_plus_free_body",
            SwapRackKind.SwapPlus when ModelRoot.SwapPlusManager.HasOne => "gb_swap_plus_body",
            // Only the second one of a turn costs coins, and what he has is still there.
            SwapRackKind.SwapPlusSupercharge when Owned > 0 => "gb_swap_plus_again_body",
            _ => "gb_swap_plus_price_body",
        };

    /// <summary>
    /// Taken from the text, so that the price and the words can't disagree.
    /// </summary>
    public bool CostsCoins => BodyKey is "gb_swap_plus_price_body" or "gb_swap_plus_again_body";

    /// <summary>In coins.</summary>
    public int Price =>
        _kind == SwapRackKind.SwapPlusSupercharge
            ? ModelRoot.SwapPlusManager.GetSwapPlusSuperchargeCoinCost(State!.GameType)
            : ModelRoot.PowerupManager.GetPowerupCost(PowerupType.SwapPlus);

    /// <summary>For which it costs nothing.</summary>
    public string TimeLeft =>
        LocTimeUtils.SecondsAsFormattedString(ModelRoot.PowerupManager.GetTimeLeftInSeconds(PowerupType.SwapPlus), 1)
        ?? "";

    /// <summary>Who would give up his turn can keep it.</summary>
    public bool OffersToKeepTurn => _wasForTurn && ModelRoot.SwapPlusManager.IsUsable;

    public bool KeepsTurn => _kind != SwapRackKind.Swap;

    /// <summary>Who plays after a swap.</summary>
    public string OpponentName => ModelRoot.GameUIManager.NameOpponent(Game);

    public static int Owned => ModelRoot.SwapPlusManager.SwapPlusInventoryCount;

    private GameboardState? State => _gameboardViewModel?.GameboardState;

    private GameModel? Game => _gameboardViewModel?.Game;

    /// <summary>Chooses a tile, or no more.</summary>
    public void Toggle(int tileIndex)
    {
        if (IsBusy)
            return;
        var tile = State!.Tiles[tileIndex].Value;
        // The slot number goes along: a tile in slot 3 of the rack rises to slot 3 of the swap
        // rack, and the next tap brings it back to slot 3.
        var slot = tile.RackPosition ?? tile.SwapRackPosition;
        State.MoveTileToRack(tileIndex, isSwapRack: tile.IsOnRack, slot, TileAction.Shifted);
        Notify();
        // Comes after the move, since it looks at the new Count. Each tap starts the delay afresh.
        HintLater();
    }

    public void OnKeepTurnClicked()
    {
        if (IsBusy)
            return;
        // Asked first, because a turn that can't be kept again gets an explanation and no switch.
        if (HasKeptTurn)
        {
            ShowHint("gb_tooltip_cannot_use_twice");
            return;
        }
        // Works as a switch: from a plain swap to SwapPlus, or to the supercharge if one was used
        // this turn, and from either back to the plain swap.
        SetKind(
            KeepsTurn ? SwapRackKind.Swap
            : State!.Simulation.IsSwapPlusUsedThisTurn ? SwapRackKind.SwapPlusSupercharge
            : SwapRackKind.SwapPlus
        );
    }

    public void OnSwapMoveClicked()
    {
        // The kinds that keep the turn may involve a purchase and are awaited; the plain swap
        // gives its result at once.
        if (_kind != SwapRackKind.Swap)
        {
            SwapAndPlayOn().DoNotAwait(Log<SwapRackViewModel>.Instance);
            return;
        }
        switch (ModelRoot.SwapPlusManager.AttemptPlaySwapAndPass(State!))
        {
            case SwapPlusErrorCodes.Success:
                TrackResult("swap_plus");
                ModelRoot.Find<ISoundSystem>()?.OnAudioEvent("tileSwap");
                Leave();
                break;
            // The rack stays open with its tiles, whereas Failed sends them back.
            case SwapPlusErrorCodes.NotEnoughTilesInBag:
                TrackResult("swap_plus_ineligible");
                ModelRoot.SwapPlusUIManager.ShowNotEnoughTilesErrorForSwapAndMove(State!);
                break;
            case SwapPlusErrorCodes.Failed:
                TakeBackAndLeave();
                ModelRoot.SwapPlusUIManager.ShowError(State!, SwapPlusErrorCodes.Failed);
                break;
        }
    }

    /// <summary>The tiles go back to where they were.</summary>
    public void OnCloseClicked()
    {
        if (IsBusy)
            return;
        TrackResult("close_options");
        if (_kind == SwapRackKind.SwapPlusSupercharge)
            SwapPlusTaxonomy.TrackSwapPlusSuperchargeDialogDismiss(Game);
        TakeBackAndLeave();
    }

    /// <summary>The rack has opened by itself.</summary>
    public void IntroduceFreeSwap()
    {
        _introducesFreeSwap = true;
        TimedPowerupTaxonomy.TrackFtue(PowerupType.SwapPlus, "view");
    }

    public void SlideIn()
    {
        // Touches are blocked until the show animation completes, but IsShown is true from the
        // start of the slide.
        CanvasGroup!.SwallowsTouches = true;
        TweenController!.StartShowAnimation();
        SetShown(true);
    }

    /// <summary>
    /// IsShown stays true until the hide animation completes; OnCreated ties both to the
    /// controller's events.
    /// </summary>
    public void SlideOut()
    {
        TweenController!.StartHideAnimation();
        CanvasGroup!.SwallowsTouches = true;
    }

    /// <summary>
    /// Moves no tiles, so those still on the swap rack must be taken back before. Clearing _isFree
    /// also makes later calls of HandleTime do nothing.
    /// </summary>
    public void Leave()
    {
        if (_introducesFreeSwap)
            TimedPowerupTaxonomy.TrackFtue(PowerupType.SwapPlus, "dismiss");
        (_introducesFreeSwap, _isFree) = (false, false);
        _gameboardViewModel!.SetActiveSwapRack(null);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        TweenController?.ShowAnimationCompleted += () => CanvasGroup!.SwallowsTouches = false;
        TweenController?.HideAnimationCompleted += () => SetShown(false);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<SwapRackKind>(data, out var kind))
            return;
        base.InitializeInternal(parent, data);
        _gameboardViewModel = parent as GameboardViewModel;
        // Must come before SetKind, which announces properties that read it.
        _wasForTurn = kind == SwapRackKind.Swap;
        SetKind(kind);
        if (_kind == SwapRackKind.SwapPlusSupercharge)
            SwapPlusTaxonomy.TrackSwapPlusSuperchargeDialogView(Game);
        else if (_wasForTurn && !OffersToKeepTurn)
            TrackResult("swap_plus_ineligible");
    }

    protected override void OnDestroyed()
    {
        // The countdown and the delayed hint would otherwise call back into a destroyed object.
        _moments?.Dispose();
        _hint?.Kill();
        base.OnDestroyed();
    }

    private void SetShown(bool isShown)
    {
        IsShown = isShown;
        NotifyPropertyChanged(nameof(IsShown));
    }

    private void SetKind(SwapRackKind kind)
    {
        _kind = kind;
        // Found anew at each switch, since only SwapPlus can be free.
        _isFree = kind == SwapRackKind.SwapPlus && ModelRoot.SwapPlusManager.IsInTimedSwapPlusTrackingContext;
        // Made once and kept over later switches, so that Changed has a single handler.
        if (_moments is null)
        {
            _moments = new Moments(ModelRoot.RealtimeScheduler);
            _moments.Changed += (_, _) => HandleTime();
        }
        Notify();
        // Comes last, because it leaves the rack at once if the free time is already over.
        HandleTime();
    }

    /// <summary>Who has chosen tiles for a free swap doesn't pay for it a second later.</summary>
    private void HandleTime()
    {
        if (!_isFree)
            return;
        // While seconds remain, the countdown is set again and its Changed event leads back here.
        // At zero the tiles go back, but only if this is still the board's rack.
        if (ModelRoot.PowerupManager.GetTimeLeftInSeconds(PowerupType.SwapPlus) is > 0 and var seconds)
        {
            NotifyPropertyChanged(nameof(TimeLeft));
            _moments!.FollowCountdown(seconds);
        }
        else if (_gameboardViewModel?.SwapRack == this)
            TakeBackAndLeave();
    }

    private async Task SwapAndPlayOn()
    {
        // If the free time has just run out, this empties the rack, the test below finds no tiles,
        // and nothing is bought.
        HandleTime();
        if (!EnableSwapButton || IsBusy)
            return;
        // Taken before the wait: the swap can change the number owned, and the state is compared
        // afterwards to see whether the same board is still open.
        var (state, owned, price) = (State!, Owned, Price);
        var code = await Swap(state);
        // Whoever has left the board meanwhile keeps what he bought.
        if (ModelRoot.GameboardManager.GameboardState != state)
            return;
        switch (code)
        {
            case SwapPlusErrorCodes.Success:
                ModelRoot.Find<ISoundSystem>()?.OnAudioEvent("tileSwap");
                Leave();
                if (_kind == SwapRackKind.SwapPlusSupercharge)
                    SwapPlusTaxonomy.TrackSwapPlusSuperchargeDialogUpgrade(
                        Game,
                        ModelRoot.SwapPlusManager.IsInTimedSwapPlusTrackingContext,
                        price
                    );
                else
                    SwapPlusTaxonomy.TrackSwapPlusUpsellDialogFlow(Game, "swap_plus", owned);
                break;
            case SwapPlusErrorCodes.NotEnoughTilesInBag:
                ModelRoot.SwapPlusUIManager.ShowError(state, code);
                break;
            // The rack stays open with its tiles chosen. Only SwapPlus is counted here.
            case SwapPlusErrorCodes.NotEnoughCoin:
                if (_kind == SwapRackKind.SwapPlus)
                    SwapPlusTaxonomy.TrackSwapPlusUpsellDialogFlow(Game, "out_of_swap_plus", 0);
                break;
            // The tiles go back without an error message, unlike in the default case.
            case SwapPlusErrorCodes.Kept:
                TakeBackAndLeave();
                break;
            default:
                TakeBackAndLeave();
                ModelRoot.SwapPlusUIManager.ShowError(state, code);
                break;
        }
    }

    /// <summary>Nothing can be chosen meanwhile.</summary>
    private async Task<SwapPlusErrorCodes> Swap(GameboardState state)
    {
        // Set before the first await, so a second tap on the swap button ends at the IsBusy test.
        IsBusy = true;
        try
        {
            return await (
                _kind == SwapRackKind.SwapPlus
                    ? ModelRoot.SwapPlusManager.AttemptUseSwapPlus(state)
                    : ModelRoot.SwapPlusManager.AttemptPurchaseSwapPlusSuperchargeAsync(state)
            );
        }
        finally
        {
            // Reset even if the swap throws. Toggle, closing and switching refuse while it is set,
            // and TakeBackAndLeave needs Toggle to work again afterwards.
            IsBusy = false;
            Notify();
        }
    }

    private void TakeBackAndLeave()
    {
        // Goes through all tile indexes, since Toggle takes an index and changes the swap rack as
        // it goes. After the last tile Count is 0, so HintLater drops the pending hint and starts
        // none.
        for (var index = 0; index < GameboardState.TileCount; index++)
        {
            if (State!.Tiles[index].Value.IsOnSwapRack)
                Toggle(index);
        }
        Leave();
    }

    private void TrackResult(string result) => SwapPlusTaxonomy.TrackSwapPlusUpsellDialogFlow(Game, result, Owned);

    /// <summary>
    /// These properties are computed when read and announce nothing themselves, so this has to
    /// follow each change of tiles or kind.
    /// </summary>
    private void Notify()
    {
        NotifyPropertyChanged(nameof(Count));
        NotifyPropertyChanged(nameof(EnableSwapButton));
        NotifyPropertyChanged(nameof(TextKey));
        NotifyPropertyChanged(nameof(OpponentName));
        NotifyPropertyChanged(nameof(BodyKey));
        NotifyPropertyChanged(nameof(CostsCoins));
        NotifyPropertyChanged(nameof(OffersToKeepTurn));
        NotifyPropertyChanged(nameof(KeepsTurn));
        NotifyPropertyChanged(nameof(ShowsKeepTurn));
    }
}
