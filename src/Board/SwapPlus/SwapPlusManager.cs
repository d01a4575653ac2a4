using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Board;

/// <summary>Exchanges tiles of the rack. With a helper the player keeps his turn.</summary>
public sealed class SwapPlusManager : InjectableBase, ISwapPlusMoveCommitProcessor
{
    private const string TimedPowerup = "timed_powerup";

    private readonly IExvoManager _experiments;
    private readonly EconomyManager _economy;
    private readonly PowerupManager _powerups;
    private readonly GameboardManager _gameboard;
    private readonly GamesManager _games;

    /// <summary>
    /// A second swap without an answer, and what the player had before. If more has come all the same, he doesn't pay again.
    /// </summary>
    private (GameboardState Board, int Uses)? _unanswered;

    public SwapPlusManager(
        IExvoManager experiments,
        EconomyManager economy,
        PowerupManager powerups,
        GameboardManager gameboard,
        GamesManager games,
        MovesManager moves
    )
    {
        moves.AddSwapPlusMoveProcessor(this);
        (_experiments, _economy, _powerups) = (experiments, economy, powerups);
        (_gameboard, _games) = (gameboard, games);
        Init(economy, powerups, gameboard, games);
    }

    public int SwapPlusInventoryCount => _powerups.GetRemainingUses(PowerupType.SwapPlus);

    /// <summary>He needn't buy one.</summary>
    public bool HasOne => SwapPlusInventoryCount > 0 || IsInTimedSwapPlusTrackingContext;

    /// <summary>The first swap of a turn costs nothing in this game, after a prize.</summary>
    public bool IsInTimedSwapPlusTrackingContext => _powerups.IsTimedPowerupActiveForCurrentGame(PowerupType.SwapPlus);

    private ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.SwapPlusSupercharge);

    private int MinLettersLeftForSupercharge =>
        Optimization?.GetOrDefaultVariable("swap_supercharge_min_letters_left", 0) ?? 0;

    public bool IsUsable =>
        _gameboard.GameboardState is { Simulation.IsLocalPlayersTurn: true } state
        && GetErrorCodeForDisablingSwapPlusButton(state) == SwapPlusErrorCodes.Success
        && CanBeHad(state);

    /// <summary>The player hasn't swapped in this turn.</summary>
    public bool IsUsableFirst => IsUsable && _gameboard.GameSimulation?.IsSwapPlusUsedThisTurn == false;

    public bool IsSwapPlusSuperchargeEnabledForUse(GameType type) =>
        GameMode.Of(type) is { HasSwapPlus: true } mode
        && (
            mode.AlwaysSwapsTwice || mode.Upgrades is { Switch: var games } && IsOn($"swap_supercharge_enabled_{games}")
        );

    /// <returns>-1 when it can't be bought.</returns>
    public int GetSwapPlusSuperchargeCoinCost(GameType type) => GetSwapPlusSuperchargePackage(type)?.CoinCost ?? -1;

    /// <summary>For a second swap there have to be more in the bag.</summary>
    public int CountSwappableTiles(GameSimulation simulation) =>
        simulation.IsSwapPlusUsedThisTurn && simulation.RemainingTileCount < MinLettersLeftForSupercharge
            ? 0
            : simulation.RemainingTileCount;

    /// <summary>Whether it makes sense to choose tiles at all.</summary>
    public SwapPlusErrorCodes GetErrorCodeForDisablingSwapPlusButton(GameboardState state) =>
        PerformErrorChecks(
            state,
            [
                SwapPlusErrorCodes.NotAvailableForThisGameMode,
                state.Simulation.IsSwapPlusUsedThisTurn && IsSwapPlusSuperchargeEnabledForUse(state.GameType)
                    ? SwapPlusErrorCodes.SwapPlusSuperchargeAlreadyUsedThisTurn
                    : SwapPlusErrorCodes.SwapPlusAlreadyUsedThisTurn,
                SwapPlusErrorCodes.NotEnoughTilesInBag,
                SwapPlusErrorCodes.OpponentSwapPlusUnsupported,
            ]
        );

    /// <summary>Exchanges the chosen tiles, and the opponent goes on.</summary>
    public SwapPlusErrorCodes AttemptPlaySwapAndPass(GameboardState state)
    {
        if (!state.IsSwapInProgress)
            return SwapPlusErrorCodes.NoTilesSelected;
        if (!state.HasEnoughTilesInBagToSwap(0))
            return SwapPlusErrorCodes.NotEnoughTilesInBag;
        return state.PlaySwapMove(state.GetTilesOnSwapRack()) ? SwapPlusErrorCodes.Success : SwapPlusErrorCodes.Failed;
    }

    /// <summary>Exchanges the chosen tiles, and the player goes on. Who has no helper for that buys one.</summary>
    public async Task<SwapPlusErrorCodes> AttemptUseSwapPlus(GameboardState state)
    {
        var code = PerformErrorChecks(
            state,
            [
                SwapPlusErrorCodes.NotAvailableForThisGameMode,
                SwapPlusErrorCodes.SwapPlusAlreadyUsedThisTurn,
                SwapPlusErrorCodes.NoTilesSelected,
                SwapPlusErrorCodes.NotEnoughTilesInBag,
            ]
        );
        return code == SwapPlusErrorCodes.Success
            ? ToCode(await _powerups.UseOrBuy(PowerupType.SwapPlus, () => Swap(state, isPlus: false)))
            : code;
    }

    /// <summary>The same a second time in a turn, always for coins.</summary>
    public async Task<SwapPlusErrorCodes> AttemptPurchaseSwapPlusSuperchargeAsync(GameboardState state)
    {
        var code = PerformErrorChecks(
            state,
            [
                SwapPlusErrorCodes.SuperchargeNotAvailableForThisGameMode,
                SwapPlusErrorCodes.SwapPlusSuperchargeAlreadyUsedThisTurn,
                SwapPlusErrorCodes.NoTilesSelected,
                SwapPlusErrorCodes.NotEnoughTilesInBag,
            ]
        );
        if (code != SwapPlusErrorCodes.Success)
            return code;
        var uses = SwapPlusInventoryCount;
        var use = await _powerups.UseOrBuyAgain(
            PowerupType.SwapPlus,
            GetSwapPlusSuperchargePackage(state.GameType),
            isPaid: _unanswered is { } order && order.Board == state && order.Uses < uses,
            () => Swap(state, isPlus: true)
        );
        if (use is PowerupUse.Used or PowerupUse.OnItsWay)
            _unanswered = use == PowerupUse.Used ? null : (state, uses);
        return ToCode(use);
    }

    public bool ShouldProcess(GameSimulation simulation) =>
        !simulation.IsSwapPlusUsedThisTurn && IsInTimedSwapPlusTrackingContext;

    public void ModifyMoveData(PartialMoveData partialMove) => partialMove.SubType = TimedPowerup;

    /// <summary>Remembers that the opponent's game is too old, until it isn't any more.</summary>
    public void SaveOpponentSupportedVersionToGame(GameModel game)
    {
        game.SaveOpponentSupportedVersion();
        _games.SaveAndNotifyGame(game);
    }

    protected override void InitializeDefaults() => _unanswered = null;

    /// <summary>The player has one for it, or it has a price.</summary>
    private bool CanBeHad(GameboardState state) =>
        state.Simulation.IsSwapPlusUsedThisTurn
            ? GetSwapPlusSuperchargeCoinCost(state.GameType) >= 0
            : HasOne || _powerups.GetPowerupCost(PowerupType.SwapPlus) >= 0;

    private bool IsOn(string variable) => Optimization.IsOn(variable);

    private PackageModel? GetSwapPlusSuperchargePackage(GameType type) =>
        _economy.GetPackageModel(GameMode.Of(type).NamePackage("lxo3_swap_supercharge"));

    private static SwapPlusErrorCodes ToCode(PowerupUse use) =>
        use switch
        {
            PowerupUse.Used => SwapPlusErrorCodes.Success,
            PowerupUse.NotEnoughCoins => SwapPlusErrorCodes.NotEnoughCoin,
            PowerupUse.Kept => SwapPlusErrorCodes.Kept,
            PowerupUse.OnItsWay => SwapPlusErrorCodes.OnItsWay,
            // While another helper is being paid, no tap gets here.
            _ => SwapPlusErrorCodes.RequestFailed,
        };

    /// <summary>Using up the helper is a matter of the step, which goes to the back end.</summary>
    private bool Swap(GameboardState state, bool isPlus)
    {
        var uses = SwapPlusInventoryCount;
        // Whoever has left the board keeps what he bought.
        if (
            _gameboard.GameboardState != state
            || !state.Simulation.IsLocalPlayersTurn
            || state.PlaySwapPlusMove(state.GetTilesOnSwapRack()) is not { } tilesSwappedIn
        )
            return false;
        GameEventBus.Instance.Dispatch(new SwapPlusTileHighlightEvent(tilesSwappedIn));
        TrackUsed(state, isPlus, uses);
        return true;
    }

    private void TrackUsed(GameboardState state, bool isPlus, int uses)
    {
        var game = state.Simulation.Game as GameModel;
        SwapPlusTaxonomy.TrackSpend(game);
        if (isPlus)
            return;
        SwapPlusTaxonomy.TrackSwapPlusActivated(uses, MoveUtils.GetLocalPlayerMoveCount(state.Simulation), game);
        if (IsInTimedSwapPlusTrackingContext)
            TimedPowerupTaxonomy.TrackUsed(PowerupType.SwapPlus);
    }

    /// <returns>The first that fails.</returns>
    private SwapPlusErrorCodes PerformErrorChecks(GameboardState state, SwapPlusErrorCodes[] checks) =>
        checks.FirstOrDefault(check => Fails(state, check));

    private bool Fails(GameboardState state, SwapPlusErrorCodes check) =>
        check switch
        {
            SwapPlusErrorCodes.NotAvailableForThisGameMode => !GameMode.Of(state.GameType).HasSwapPlus,
            SwapPlusErrorCodes.SuperchargeNotAvailableForThisGameMode => !IsSwapPlusSuperchargeEnabledForUse(
                state.GameType
            ),
            SwapPlusErrorCodes.NotEnoughTilesInBag => !state.HasEnoughTilesInBagToSwap(
                state.Simulation.IsSwapPlusUsedThisTurn ? MinLettersLeftForSupercharge : 0
            ),
            SwapPlusErrorCodes.NoTilesSelected => !state.IsSwapInProgress,
            SwapPlusErrorCodes.SwapPlusAlreadyUsedThisTurn => state.Simulation.IsSwapPlusUsedThisTurn,
            SwapPlusErrorCodes.SwapPlusSuperchargeAlreadyUsedThisTurn => state
                .Simulation
                .IsSwapPlusSuperchargeUsedThisTurn,
            SwapPlusErrorCodes.OpponentSwapPlusUnsupported => (state.Simulation.Game as GameModel)?.Opponent
                is not { SupportedGameModeVersion: > 0 },
            _ => throw new ArgumentOutOfRangeException(nameof(check), check, "This is no check."),
        };
}
