/*
 * Decides which popups, tooltips and dialogs the player sees around tile swaps. The button view
 * model asks it how to offer a second swap and hands it error codes, which it turns into dialogs.
 * The rules of swapping and the number left come from SwapPlusManager, while delays, cooldowns and
 * vowel limits come from experiments, with defaults where a variable is missing. The base class
 * gets the conditions for the first use as functions and supplies the popups to which this class
 * adds its own.
 */
using Lexaloo.Simulation;

namespace Lexaloo.Board;

/// <summary>Also reminds players of new tiles when theirs hardly make words.</summary>
public sealed class SwapPlusUIManager : HelperUIManager
{
    /// <summary>Say why tiles can't be swapped.</summary>
    private static readonly Dictionary<SwapPlusErrorCodes, string> ErrorDialogs = new()
    {
        [SwapPlusErrorCodes.NotAvailableForThisGameMode] = "SwapPlusNotAvailable",
        [SwapPlusErrorCodes.SwapPlusAlreadyUsedThisTurn] = "SwapPlusAllowedOnlyOnce",
        [SwapPlusErrorCodes.SwapPlusSuperchargeAlreadyUsedThisTurn] = "SwapPlusSuperchargeAllowedOnlyOnce",
        [SwapPlusErrorCodes.RequestFailed] = "HelperError",
        [SwapPlusErrorCodes.OnItsWay] = "OnItsWayDialog",
    };

    private readonly IExvoManager _experiments;
    private readonly GameboardManager _gameboard;
    private readonly SwapPlusManager _swaps;
    private readonly DialogManager _dialogs;

    /// <summary>
    /// The functions for the base use the parameters, since instance fields can't be reached in a
    /// base call and are assigned only after it. The last one gives null when the supercharge isn't
    /// enabled for the game, or when the experiment or its variable is missing.
    /// </summary>
    public SwapPlusUIManager(
        PowerupManager powerups,
        SwapPlusManager swaps,
        IExvoManager experiments,
        GameboardManager gameboard,
        DialogManager dialogs
    )
        : base(
            PowerupType.SwapPlus,
            "SwapPlusFtue",
            powerups,
            () => swaps.IsUsableFirst,
            game =>
                swaps.IsSwapPlusSuperchargeEnabledForUse(game)
                    ? experiments
                        .GetOptimization(ExvoOptimizations.SwapPlusSupercharge)
                        ?.GetJSONVariable<ValuesByMode<int[]>>("swap_supercharge_cooldown_autoprompt")
                        ?.Of(game)
                    : null
        ) => (_swaps, _experiments, _gameboard, _dialogs) = (swaps, experiments, gameboard, dialogs);

    /// <summary>
    /// The list is built anew on each read, but its conditions and FindHint are handed over as
    /// functions. The free rack needs both a first use and a timed swap.
    /// </summary>
    public override IEnumerable<PopupConfig> Popups =>
        [
            .. base.Popups,
            new(
                "TimedSwapPlusFtueRack",
                () => _swaps.IsUsableFirst && _swaps.IsInTimedSwapPlusTrackingContext,
                ShowTimedSwapPlusFtueRack
            ),
            Remind("SwapPlusContextualTooltip", FindHint),
        ];

    /// <summary>For how many seconds the player looks at his new tiles before he is offered others.</summary>
    public float OfferDelay => Optimization?.GetOrDefaultVariable("swap_supercharge_autoprompt_surfacedelay", 0f) ?? 0;

    /// <summary>Whether a second swap is only mentioned. Else the player can choose the tiles for it at once.</summary>
    public bool OffersByHint => Optimization.IsOn("swap_supercharge_tooltip_toggle");

    protected override int PlaceAfterUpgrade => 1;

    /// <summary>
    /// Looked up on each use and null when there is no such experiment; OfferDelay is then 0.
    /// </summary>
    private ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.SwapPlusSupercharge);

    /// <summary>Tells the player once when the opponent's game was too old for such a swap, and isn't any more.</summary>
    public void AttemptShowSwapPlusNowAvailableTooltip(GameModel game)
    {
        if (!game.HasOpponentUpdatedToSupportVersion(1))
            return;
        // The version is saved before the tooltip is dispatched, so it is kept even if the tooltip
        // is not shown.
        _swaps.SaveOpponentSupportedVersionToGame(game);
        GameEventBus.Instance.Dispatch(new HelperFtueEvent(PowerupType.SwapPlus, "helper_hint_swap_now", Track));

        static void Track(PowerupType type, string what)
        {
            // Other answers are left uncounted.
            if (what == "view")
                SwapPlusTaxonomy.TrackOpponentInUpdatedClient();
        }
    }

    public void ShowError(GameboardState state, SwapPlusErrorCodes code)
    {
        // The result stands there.
        if (state.Simulation.IsGameOver)
            return;
        // These two codes mean that the turn's swaps are used up, which is counted as
        // "swap_block_tooltip" before the dialog comes.
        if (
            code
            is SwapPlusErrorCodes.SwapPlusAlreadyUsedThisTurn
                or SwapPlusErrorCodes.SwapPlusSuperchargeAlreadyUsedThisTurn
        )
            SwapPlusTaxonomy.TrackSwapPlusUpsellTooltipViewed(
                state.Simulation.Game as GameModel,
                isReminderTooltip: false,
                _swaps.SwapPlusInventoryCount
            );
        // A shortage is handled apart from the dictionary because its text needs a number. A code
        // in neither place, such as the PackageNotFound that the button passes when nothing
        // forbids a swap, is logged and ends in the standard error dialog.
        if (code == SwapPlusErrorCodes.NotEnoughTilesInBag)
            ShowNotEnoughTiles(_swaps.CountSwappableTiles(state.Simulation));
        else if (ErrorDialogs.TryGetValue(code, out var dialog))
            _dialogs.SpawnStandardDialog(dialog);
        else
        {
            Log<SwapPlusUIManager>.Error("Surfacing standardError, SwapPlusErrorCodes.ErrorCode: {0}", code);
            _dialogs.SpawnStandardErrorDialog();
        }
    }

    /// <summary>For a swap that ends the turn.</summary>
    public void ShowNotEnoughTilesErrorForSwapAndMove(GameboardState state) =>
        ShowNotEnoughTiles(state.Simulation.RemainingTileCount);

    private void ShowNotEnoughTiles(int tilesLeft)
    {
        var problem = _dialogs.GetStandardDialogDataForProtoId("NotEnoughTilesDialog");
        // The copy made by "with" leaves the fetched dialog data unchanged. With 3 tiles left the
        // body text stays and gets the 3; with 0 the body is empty.
        _dialogs.SpawnStandardDialog(
            problem with
            {
                BodyText = tilesLeft > 0 ? problem.BodyText : "",
                LocReplacements = new Dictionary<string, object?> { ["numTilesAvailable"] = tilesLeft },
            }
        );
    }

    /// <summary>The player can choose tiles at once, since it costs nothing.</summary>
    private void ShowTimedSwapPlusFtueRack()
    {
        // The explanation goes first while it can still be shown. Otherwise the rack opens on the
        // last active board, and nothing happens if there is none.
        if (CanShowFtue)
            ShowFtueTooltip();
        else
            GameboardViewModel.LastActiveGameboard?.ShowFreeSwapRack();
    }

    /// <returns>None while the tiles are fine, or nothing can be done about them.</returns>
    private string? FindHint()
    {
        // A missing list of game types counts as not listed, so no hint appears.
        if (
            _gameboard.GameSimulation is not { } simulation
            || _experiments.GetOptimization(ExvoOptimizations.ContextualPowerupsTooltip) is not { } limits
            || limits.GetJSONVariable<string[]>("enable_gametype")?.Contains($"{simulation.Game.GameType}") != true
        )
            return null;
        var vowels = CountVowels(simulation);
        // Both limits are inclusive, and the lower one is tested first. With limits 1 and 5, a
        // rack with 1 vowel has too few, one with 5 has too many, and 2 to 4 give no hint. Without
        // the variables only a rack with no vowels gets a hint, since int.MaxValue is out of
        // reach.
        return vowels <= limits.GetOrDefaultVariable("max_num_vowels_for_low_amount", 0)
                ? "contextual_tooltip_swap_plus_not_enough_vowels"
            : vowels >= limits.GetOrDefaultVariable("min_num_vowels_for_high_amount", int.MaxValue)
                ? "contextual_tooltip_swap_plus_too_many_vowels"
            : null;
    }

    /// <summary>
    /// Only the first character of a tile's text is judged, so a tile reading "QU" would go by its
    /// "Q". Tiles with no letter or an empty text are not counted as vowels.
    /// </summary>
    internal static int CountVowels(GameSimulation simulation) =>
        simulation
            .GetLocalPlayerTileRack()
            .Tiles.Count(tile =>
                simulation.LocLanguage.GetLetterByIndex(tile.LetterIndex)?.Text is [var letter, ..]
                && simulation.LocLanguage.IsLetterVowelByText(letter)
            );
}
