using Lexaloo.Store;

namespace Lexaloo.Events;

/// <summary>Leads through the word wheels of the week to their box.</summary>
public sealed partial class WordWheelUIManager : InjectableBase, IDeepLinkHandler
{
    private const string Box = "lxo3_mystery_box_word_wheel";

    private readonly WordWheelManager _wordWheel;
    private readonly DialogManager _dialogs;
    private readonly MysteryBoxManager _boxes;
    private readonly RewardsUIManager _rewards;
    private readonly StoreUIManager _store;
    private readonly EconomyManager _economy;
    private readonly LocalNotificationManager _notifications;
    private readonly EventSubscriptions _events = new();

    public WordWheelUIManager(
        WordWheelManager wordWheel,
        DialogManager dialogs,
        DeepLinkManager links,
        MysteryBoxManager boxes,
        RewardsUIManager rewards,
        StoreUIManager store,
        EconomyManager economy,
        LocalNotificationManager notifications
    )
    {
        (_wordWheel, _dialogs, _boxes) = (wordWheel, dialogs, boxes);
        (_rewards, _store, _economy, _notifications) = (rewards, store, economy, notifications);
        notifications.RegisterProvider(LocalNotificationFeature.CasualGame, this);
        links.RegisterDeepLinkHandler(DeepLinkHandler.WordWheelUIManager, this);
        Init(wordWheel, dialogs, links, boxes, rewards, store, economy, notifications);
    }

    /// <summary>A box that waits is opened first, however long ago it was won.</summary>
    public async Task ShowWordWheelDialog(bool isEndOfPuzzle)
    {
        if (_boxes.GetUnclaimedMysteryBoxes(packageIds: [Box]).FirstOrDefault() is { } box)
            await _rewards.ClaimMysteryBoxAndSurfaceRewards(box);
        _wordWheel.MarkSeen();
        _dialogs.SpawnDialogWithData<WordWheelEventDialogViewModel>(isEndOfPuzzle);
    }

    public async Task PlayGameInDialogAsync(WordWheelPuzzleData puzzle)
    {
        if (await _wordWheel.PrepareWords(puzzle).WrapWithLoadingPage(_dialogs))
            _dialogs.SpawnDialogWithData<WordWheelScreenViewModel>(puzzle.Number);
        else
            _dialogs.SpawnStandardErrorDialog();
    }

    public async Task PurchaseHintFlow(WordWheelPuzzleData puzzle)
    {
        if (!_wordWheel.IsHintFree && _economy.CoinBalance < _wordWheel.Settings.WordWheelHintCost)
            ShowStore();
        else
            await _wordWheel.Hint(puzzle);
    }

    /// <summary>Buys wheels that can be played at once, and opens the first.</summary>
    public async Task UnlockPuzzlesFlow()
    {
        if (_wordWheel.UnlockPackage is not { } package)
            return;
        if (_economy.CoinBalance < package.CoinCost)
            ShowStore();
        else if (!await _wordWheel.Unlock(package).WrapWithLoadingPage(_dialogs))
            _dialogs.SpawnStandardErrorDialog();
    }

    public async Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        await WhenInitialized;
        if (_wordWheel.ShouldShowEventCard)
            await ShowWordWheelDialog(isEndOfPuzzle: false);
    }

    private void ShowStore() =>
        _store.ShowMiniStore("word_wheel", "out_of_coins", EconomyManager.StoreCoinProductId, true);
}
