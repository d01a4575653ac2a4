/*
 * Plays short scenes that put the board's helpers into a state worth looking at, by driving the
 * managers and view models of a ModelRoot. The scenes go through Show, which enters a board, runs
 * the steps in order and pauses after each; only HindSight and FewTiles enter the board
 * themselves, because they need another number of moves. Some scenes build on another and continue
 * from the board it leaves behind. Free and LayWord prepare inventory and tiles, and must run
 * before the step that displays them.
 */
using Brisko.Core.Tasks;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;
using static Lexaloo.Common.Text.BriskoConvert;

namespace Lexaloo.Board;

internal static class HelperSamples
{
    [Sample]
    public static Task WordClue(ModelRoot root) => Show(root, root.WordClueManager.UseWordCluePowerupAndActivateAsync);

    /// <summary>
    /// The purchase is the second step because it adds to a clue that the first step has already
    /// activated.
    /// </summary>
    [Sample]
    public static Task WordCluePlus(ModelRoot root) =>
        Show(
            root,
            root.WordClueManager.UseWordCluePowerupAndActivateAsync,
            root.WordClueManager.AttemptPurchaseWordClueSuperchargePowerupAsync
        );

    /// <summary>A slow purchase, and the turn waits for it.</summary>
    [Sample]
    public static async Task Paying(ModelRoot root)
    {
        // This also enters the board and pauses, so the clue is in use before the purchase starts.
        await WordClue(root);
        // The purchase isn't awaited, so this scene can end while it is still under way.
        root.WordClueManager.AttemptPurchaseWordClueSuperchargePowerupAsync().DoNotAwait(Log<Task>.Instance);
    }

    [Sample]
    public static Task WordRadar(ModelRoot root) => Show(root, root.WordRadarManager.CheckAndActivateWordRadar);

    [Sample]
    public static Task WordRadarPlus(ModelRoot root) =>
        Show(root, root.WordRadarManager.CheckAndActivateWordRadar, root.WordRadarManager.ActivateWordRadarPlus);

    /// <summary>What can be done with one that was used.</summary>
    [Sample]
    public static async Task Selector(ModelRoot root)
    {
        await WordRadar(root);
        // Single throws unless exactly one radar button is below the gameboard, so the scene
        // depends on the radar having been used just before.
        GameboardViewModel.LastActiveGameboard!.Object.Below<WordRadarButtonViewModel>().Single().OnFtueCtaPressed();
        await Pause();
    }

    [Sample]
    public static Task Explained(ModelRoot root) => Show(root, root.WordClueUIManager.ShowFtueTooltip);

    [Sample]
    public static Task SwapPlus(ModelRoot root) => Show(root, static () =>
        {
            // The gameboard is looked up inside the step, since Show enters the board only after
            // the lambda has been made.
            var board = GameboardViewModel.LastActiveGameboard!;
            board.ShowSwapRack(SwapRackKind.SwapPlus);
            // The rack exists only after ShowSwapRack. Positions count from 0, so the first and
            // the fourth tile are toggled.
            board.SwapRack!.Toggle(0);
            board.SwapRack.Toggle(3);
        });

    /// <summary>The player sees which tiles are new.</summary>
    [Sample]
    public static async Task Swapped(ModelRoot root)
    {
        await SwapPlus(root);
        // Relies on SwapPlus having left the rack open with two tiles toggled.
        GameboardViewModel.LastActiveGameboard!.SwapRack!.OnSwapMoveClicked();
        await Pause();
    }

    [Sample]
    public static async Task HindSight(ModelRoot root)
    {
        // Show has no parameter for the number of moves, so the board is entered directly, one
        // move further than BoardSamples.Moves.
        await BoardSamples.Enter(root, BoardSamples.Moves + 1);
        // The next move is asked for only once the power-ups report that they are ready.
        await root.PowerupManager.IsPowerUpsReady.WhenValueIsTrueAsync();
        await root.HindSightManager.ShowNextMove();
        await Pause();
    }

    [Sample]
    public static Task MiniStore(ModelRoot root) =>
        Show(root, () => root.DialogManager.SpawnDialogWithData<MiniBoostStoreViewModel>(PowerupType.HindSight));

    /// <summary>After a prize a helper costs nothing.</summary>
    [Sample]
    public static Task FreeForAWhile(ModelRoot root) => Show(root, () =>
        {
            Free(root, PowerupType.TimedWordRadar, seconds: 700);
            Free(root, PowerupType.TimedSwapPlus, seconds: 45);
            // Free writes straight into the inventory models, so the change is announced by hand
            // before the radar is used.
            GameEventBus.Instance.Dispatch(new InventoryBalanceUpdatedEvent([]));
            return root.WordRadarManager.CheckAndActivateWordRadar();
        });

    [Sample]
    public static Task FreeExplained(ModelRoot root) => Show(root, () =>
        {
            Free(root, PowerupType.TimedHindSight, seconds: 700);
            // The popup is picked by its position, so reordering Popups changes what this shows.
            // Calling Show directly doesn't wait for it to be due.
            root.HindSightUIManager.Popups.Last().Show();
        });

    [Sample]
    public static Task FreeSwap(ModelRoot root) => Show(root, () =>
        {
            Free(root, PowerupType.TimedSwapPlus, seconds: 700);
            GameboardViewModel.LastActiveGameboard!.ShowFreeSwapRack();
        });

    [Sample]
    public static Task SwappedTwice(ModelRoot root) => Show(root, () =>
        {
            // The error is raised directly, so no swap has to be played first.
            root.SwapPlusUIManager.ShowError(
                root.GameboardManager.GameboardState!,
                SwapPlusErrorCodes.SwapPlusSuperchargeAlreadyUsedThisTurn
            );
        });

    [Sample]
    public static async Task FewTiles(ModelRoot root)
    {
        // Near the end of the game.
        await BoardSamples.Enter(root, moves: 24);
        // The error code is passed in by hand; the late board only gives it a fitting background.
        root.SwapPlusUIManager.ShowError(root.GameboardManager.GameboardState!, SwapPlusErrorCodes.NotEnoughTilesInBag);
    }

    /// <summary>Who has no clue can buy his first.</summary>
    [Sample]
    public static Task ExplainedForCoins(ModelRoot root) => Show(root, () =>
        {
            // The stock is emptied before the tooltip opens, so that the tooltip finds no clue
            // left. A missing inventory model would throw here.
            root.EconomyManager.GetInventoryModel(root.PowerupManager.GetProductId(PowerupType.WordClue))!.Uses = 0;
            GameEventBus.Instance.Dispatch(new InventoryBalanceUpdatedEvent([]));
            root.WordClueUIManager.ShowFtueTooltip();
        });

    [Sample]
    public static Task FreeHidden(ModelRoot root) =>
        Show(root, () => root.DialogManager.SpawnStandardDialog("TimedWordRadarDisableConfirmation"));

    [Sample]
    public static Task FreeNow(ModelRoot root) => Show(root, () =>
        {
            // The three times differ on purpose in length: 700 seconds are 11:40, 1750 are 29:10,
            // and 45 stay below a minute.
            Free(root, PowerupType.TimedWordRadar, seconds: 700);
            Free(root, PowerupType.TimedHindSight, seconds: 1750);
            Free(root, PowerupType.TimedSwapPlus, seconds: 45);
            root.DialogManager.SpawnDialogWithData<TimedPowerupsSummaryDialogViewModel>();
        });

    /// <summary>
    /// The meter is switched on first, so the word is laid while it is already active.
    /// </summary>
    [Sample]
    public static Task Meter(ModelRoot root) =>
        Show(root, root.WordStrengthUIManager.ActivateWordStrengthMeter, () => LayWord(root));

    /// <summary>
    /// Here the word comes first, so the hint appears over a board with tiles laid.
    /// </summary>
    [Sample]
    public static Task MeterExplained(ModelRoot root) =>
        Show(root, () => LayWord(root), () => root.WordStrengthUIManager.Popups.First().Show());

    [Sample]
    public static Task MeterForFree(ModelRoot root) => OfferMeter(root, WordStrengthActivationType.Trial);

    [Sample]
    public static Task MeterOwned(ModelRoot root) => OfferMeter(root, WordStrengthActivationType.Free);

    [Sample]
    public static Task MeterForCoins(ModelRoot root) => OfferMeter(root, WordStrengthActivationType.Coins);

    [Sample]
    public static Task MeterForScene(ModelRoot root) => OfferMeter(root, WordStrengthActivationType.W2E);

    [Sample]
    public static Task MeterPrice(ModelRoot root) =>
        Show(root, () => root.DialogManager.SpawnDialogWithData<WordStrengthConfirmationDialogViewModel>());

    /// <summary>
    /// The second step returns a finished task because both steps have to fit the same
    /// Func&lt;Task&gt; array.
    /// </summary>
    [Sample]
    public static Task MeterTime(ModelRoot root) =>
        Show(root, root.WordStrengthUIManager.ActivateWordStrengthMeter, () =>
        {
            root.WordStrengthUIManager.HandleMeterClicked();
            return Task.CompletedTask;
        });

    [Sample]
    public static Task MeterInMenu(ModelRoot root) =>
        Show(root, root.WordStrengthUIManager.ActivateWordStrengthMeter, () =>
        {
            GameboardViewModel.LastActiveGameboard!.OnMenuClicked();
            return Task.CompletedTask;
        });

    /// <summary>
    /// The type travels as the dialog's data, so the scenes that call this differ in nothing else.
    /// </summary>
    private static Task OfferMeter(ModelRoot root, WordStrengthActivationType type) =>
        Show(root, () => root.DialogManager.SpawnDialogWithData<WordStrengthActivationDialogViewModel>(type));

    /// <summary>
    /// Works synchronously, and returns a task only to be usable as a step. It needs an entered
    /// board, as GameboardState must not be null.
    /// </summary>
    private static Task LayWord(ModelRoot root)
    {
        BoardSamples.LayWord(root.GameboardManager.GameboardState!);
        return Task.CompletedTask;
    }

    /// <summary>
    /// Expiry is stored as text: server time in Unix seconds plus the given span. At server time
    /// 1000, 45 seconds give "1045". Server time is used, so a wrong device clock doesn't shift the
    /// end.
    /// </summary>
    private static void Free(ModelRoot root, PowerupType type, int seconds) =>
        root.EconomyManager.GetInventoryModel(root.PowerupManager.GetProductId(type))!.Expires = ToStringInvariant(
            TimeUtils.ServerUnix() + seconds
        );

    /// <summary>
    /// Wraps each action in a function that returns a finished task. The result is a
    /// Func&lt;Task&gt;[], so the call binds to the overload below and not to this one again.
    /// </summary>
    private static Task Show(ModelRoot root, params Action[] steps) =>
        Show(root, Array.ConvertAll(steps, static step => (Func<Task>)(
                    () =>
                    {
                        step();
                        return Task.CompletedTask;
                    }
                )));

    /// <summary>On a board with the helpers that everybody has.</summary>
    private static async Task Show(ModelRoot root, params Func<Task>[] steps)
    {
        await BoardSamples.Enter(root);
        foreach (var step in steps)
        {
            // Steps never overlap, and one that throws ends the scene before the next.
            await step();
            // The last step gets its pause too, so two steps take at least two seconds.
            await Pause();
        }
    }

    private static Task Pause() => TaskUtil.Delay(TimeSpan.FromSeconds(1));
}
