using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.Game;
using Lexaloo.Ui;
using static Lexaloo.Common.Text.BriskoConvert;

namespace Lexaloo.Board;

internal static class HelperSamples
{
    [Sample]
    public static async Task WordStrength(ModelRoot root)
    {
        await BoardSamples.Enter(root);
        await root.WordStrengthUIManager.ActivateWordStrengthMeter();
        BoardSamples.LayWord(root.GameboardManager.GameboardState!);
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    [Sample]
    public static async Task MeterExplained(ModelRoot root)
    {
        await BoardSamples.Enter(root);
        BoardSamples.LayWord(root.GameboardManager.GameboardState!);
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
        root.WordStrengthUIManager.Popups.First().Show();
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    [Sample]
    public static Task MeterForFree(ModelRoot root) => OfferMeter(root, WordStrengthActivationType.Trial);

    [Sample]
    public static Task MeterForCoins(ModelRoot root) => OfferMeter(root, WordStrengthActivationType.Coins);

    [Sample]
    public static async Task MeterPrice(ModelRoot root)
    {
        await BoardSamples.Enter(root);
        root.DialogManager.SpawnDialogWithData<WordStrengthConfirmationDialogViewModel>();
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    [Sample]
    public static async Task MeterTime(ModelRoot root)
    {
        await BoardSamples.Enter(root);
        await root.WordStrengthUIManager.ActivateWordStrengthMeter();
        root.WordStrengthUIManager.HandleMeterClicked();
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    private static async Task OfferMeter(ModelRoot root, WordStrengthActivationType type)
    {
        await BoardSamples.Enter(root);
        BoardSamples.LayWord(root.GameboardManager.GameboardState!);
        root.DialogManager.SpawnDialogWithData<WordStrengthActivationDialogViewModel>(type);
        await TaskUtil.Delay(TimeSpan.FromSeconds(1.5));
    }

    [Sample]
    public static async Task WordClue(ModelRoot root)
    {
        await BoardSamples.Enter(root);
        await root.WordClueManager.UseWordCluePowerupAndActivateAsync();
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    [Sample]
    public static async Task WordCluePlus(ModelRoot root)
    {
        await BoardSamples.Enter(root);
        await root.WordClueManager.UseWordCluePowerupAndActivateAsync();
        await root.WordClueManager.AttemptPurchaseWordClueSuperchargePowerupAsync();
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    [Sample]
    public static async Task WordRadarPlus(ModelRoot root)
    {
        await BoardSamples.Enter(root);
        await root.WordRadarManager.CheckAndActivateWordRadar();
        await root.WordRadarManager.ActivateWordRadarPlus();
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    [Sample]
    public static async Task Selector(ModelRoot root)
    {
        await BoardSamples.Enter(root);
        await root.WordRadarManager.CheckAndActivateWordRadar();
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
        GameboardViewModel.LastActiveGameboard!.Object.Below<WordRadarButtonViewModel>().Single().OnFtueCtaPressed();
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    [Sample]
    public static async Task WordRadar(ModelRoot root)
    {
        await BoardSamples.Enter(root);
        await root.WordRadarManager.CheckAndActivateWordRadar();
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    [Sample]
    public static async Task Explained(ModelRoot root)
    {
        await BoardSamples.Enter(root);
        root.WordClueUIManager.ShowFtueTooltip();
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    [Sample]
    public static async Task SwapPlus(ModelRoot root)
    {
        await BoardSamples.Enter(root);
        var board = GameboardViewModel.LastActiveGameboard!;
        board.ShowSwapRack(SwapRackKind.SwapPlus);
        board.SwapRack!.Toggle(0);
        board.SwapRack.Toggle(3);
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    [Sample]
    public static async Task HindSight(ModelRoot root)
    {
        await BoardSamples.Enter(root, BoardSamples.Moves + 1);
        await root.HindSightManager.ShowNextMove();
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    [Sample]
    public static async Task MiniStore(ModelRoot root)
    {
        await BoardSamples.Enter(root);
        root.DialogManager.SpawnDialogWithData<MiniBoostStoreViewModel>(PowerupType.HindSight);
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    [Sample]
    public static async Task FreeHidden(ModelRoot root)
    {
        await BoardSamples.Enter(root);
        root.DialogManager.SpawnStandardDialog("TimedWordRadarDisableConfirmation");
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    /// <summary>A slow purchase, and the turn waits for it.</summary>
    [Sample]
    public static async Task Paying(ModelRoot root)
    {
        await BoardSamples.Enter(root);
        await root.WordClueManager.UseWordCluePowerupAndActivateAsync();
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
        root.WordClueManager.AttemptPurchaseWordClueSuperchargePowerupAsync().DoNotAwait(Log<Task>.Instance);
    }

    /// <summary>After a prize a helper costs nothing.</summary>
    [Sample]
    public static async Task FreeForAWhile(ModelRoot root)
    {
        await BoardSamples.Enter(root);
        Free(root, PowerupType.TimedWordRadar, seconds: 700);
        Free(root, PowerupType.TimedSwapPlus, seconds: 45);
        GameEventBus.Instance.Dispatch(new InventoryBalanceUpdatedEvent([]));
        await root.WordRadarManager.CheckAndActivateWordRadar();
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.8));
    }

    [Sample]
    public static async Task FreeExplained(ModelRoot root)
    {
        await BoardSamples.Enter(root);
        Free(root, PowerupType.TimedSwapPlus, seconds: 700);
        root.TimedPowerUpManager.Popups.ElementAt(2).Show();
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    [Sample]
    public static async Task FreeNow(ModelRoot root)
    {
        await BoardSamples.Enter(root);
        Free(root, PowerupType.TimedWordRadar, seconds: 700);
        Free(root, PowerupType.TimedHindSight, seconds: 1750);
        Free(root, PowerupType.TimedSwapPlus, seconds: 45);
        root.DialogManager.SpawnDialogWithData<TimedPowerupsSummaryDialogViewModel>();
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    private static void Free(ModelRoot root, PowerupType type, int seconds) =>
        root.EconomyManager.GetInventoryModel(root.PowerupManager.GetProductId(type))!.Expires = ToStringInvariant(
            TimeUtils.ServerUnix() + seconds
        );
}
