using Lexaloo.Store;

namespace Lexaloo.Events;

/// <summary>Leads through the word wheels of the week to their box.</summary>
public sealed class WordWheelUIManager : InjectableBase, IDeepLinkHandler
{
    public const int HintCost = 10;

    private const string Box = "lxo3_mystery_box_word_wheel";

    private readonly WordWheelManager _wordWheel;
    private readonly DialogManager _dialogs;
    private readonly MysteryBoxManager _boxes;
    private readonly RewardsUIManager _rewards;
    private readonly StoreUIManager _store;
    private readonly EconomyManager _economy;

    public WordWheelUIManager(
        WordWheelManager wordWheel,
        DialogManager dialogs,
        DeepLinkManager links,
        MysteryBoxManager boxes,
        RewardsUIManager rewards,
        StoreUIManager store,
        EconomyManager economy
    )
    {
        (_wordWheel, _dialogs, _boxes) = (wordWheel, dialogs, boxes);
        (_rewards, _store, _economy) = (rewards, store, economy);
        links.RegisterDeepLinkHandler(DeepLinkHandler.WordWheelUIManager, this);
        Init(wordWheel, dialogs, links, boxes, rewards, store, economy);
    }

    /// <summary>A box that waits is opened first, however long ago it was won.</summary>
    public async Task ShowWordWheelDialog(bool isEndOfPuzzle)
    {
        if (_boxes.GetUnclaimedMysteryBoxes(packageIds: [Box]).FirstOrDefault() is { } box)
            await _rewards.ClaimMysteryBoxAndSurfaceRewards(box);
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
        if (!_wordWheel.IsHintFree && _economy.CoinBalance < HintCost)
        {
            _store.ShowMiniStore("word_wheel", "out_of_coins", EconomyManager.StoreCoinProductId, true);
            return;
        }
        await _wordWheel.Hint(puzzle);
    }

    public async Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        await WhenInitialized;
        if (_wordWheel.ShouldShowEventCard)
            await ShowWordWheelDialog(isEndOfPuzzle: false);
    }
}
