using Brisko.Plenk.Services.Common;
using Lexaloo.Board;
using Lexaloo.Common.Time;
using Lexaloo.Store;

namespace Lexaloo.Events;

/// <summary>Leads through the word wheels of the week to their box.</summary>
public sealed partial class WordWheelUIManager : InjectableBase, IDeepLinkHandler
{
    public const string Box = "lxo3_mystery_box_word_wheel";

    private readonly WordWheelManager _wordWheel;
    private readonly DialogManager _dialogs;
    private readonly NavigationManager _navigation;
    private readonly MysteryBoxManager _boxes;
    private readonly RewardsUIManager _rewards;
    private readonly EconomyManager _economy;
    private readonly WatchToEarnUIManager _scenes;
    private readonly LocalNotificationManager _notifications;
    private readonly Func<IAdsManager?> _ads;

    public WordWheelUIManager(
        WordWheelManager wordWheel,
        DialogManager dialogs,
        NavigationManager navigation,
        DeepLinkManager links,
        MysteryBoxManager boxes,
        RewardsUIManager rewards,
        EconomyManager economy,
        WatchToEarnUIManager scenes,
        LocalNotificationManager notifications,
        Func<IAdsManager?> ads
    )
    {
        (_wordWheel, _dialogs, _navigation, _boxes) = (wordWheel, dialogs, navigation, boxes);
        (_rewards, _economy) = (rewards, economy);
        (_scenes, _notifications, _ads) = (scenes, notifications, ads);
        notifications.RegisterProvider(LocalNotificationFeature.CasualGame, this);
        links.RegisterDeepLinkHandler(DeepLinkHandler.WordWheelUIManager, this);
        Init(wordWheel, dialogs, navigation, links, boxes, rewards, economy, scenes, notifications);
    }

    /// <summary>The player has got what was in it.</summary>
    public bool IsBoxOpen => _wordWheel is { IsBonus: true, IsOnItsWay: false } && FindBox() is null;

    /// <summary>What opens the next wheels: coins when there is no scene today.</summary>
    public WordWheelPuzzlePricingInfo? PuzzlePricingInfo =>
        _wordWheel.PuzzlePricingInfo is { PuzzlePaymentType: WordWheelPuzzlePaymentType.WatchToEarn }
        && !_scenes.IsValid(WatchToEarnSurfacingPoint.CasualGameEvent)
            ? _wordWheel.FallbackPricingInfo
            : _wordWheel.PuzzlePricingInfo;

    /// <summary>A box that waits is opened first, however long ago it was won.</summary>
    public async Task ShowWordWheelDialog(bool isEndOfPuzzle)
    {
        var isOwnEnd = isEndOfPuzzle && _wordWheel.NumComplete == _wordWheel.GoalValue;
        if (isOwnEnd || FindBox() is not null)
            await OpenBox();
        SpawnWordWheelDialog(isEndOfPuzzle, isOwnEnd);
    }

    private DialogController? SpawnWordWheelDialog(bool isEndOfPuzzle = false, bool isOwnEnd = false)
    {
        _wordWheel.MarkSeen();
        return _dialogs.SpawnDialogByNameWithData(
            _wordWheel.IsBonus && !isOwnEnd ? "WordWheelBonusDialog" : "WordWheelDialog",
            bypassShowAnimation: false,
            isEndOfPuzzle
        );
    }

    private MysteryBoxModel? FindBox() => _boxes.GetUnclaimedMysteryBoxes(packageIds: [Box]).FirstOrDefault();

    private async Task OpenBox()
    {
        WordWheelUITaxonomy.TrackRewardDialogWithAction("view", Box);
        await _rewards.OpenWonBox(
            FindBox,
            new RewardsShow { OnContinue = static () => WordWheelUITaxonomy.TrackRewardDialogWithAction("click", Box) }
        );
    }

    /// <summary>Wheels that were paid for come without a card between them.</summary>
    public async Task ShowEndOfPuzzle(bool isPaid)
    {
        if (!isPaid && _ads() is { } ads)
            await ads.ShowInterstitial(null, "WordWheel");
        await ShowWordWheelDialog(isEndOfPuzzle: true);
    }

    public async Task PlayGameInDialogAsync(WordWheelPuzzleData puzzle)
    {
        if (await _wordWheel.PrepareWords(puzzle).WrapWithLoadingPage(_dialogs))
            _dialogs.SpawnDialogWithData<WordWheelScreenViewModel>(puzzle.Number);
        else
            _dialogs.SpawnStandardErrorDialog();
    }

    /// <summary>The first one of an event is a gift, and before the second the player learns what it costs.</summary>
    public async Task PurchaseHintFlow(int puzzle)
    {
        if (!_wordWheel.HasSeen(WordWheelFlags.UsedHint))
        {
            await _dialogs.SpawnStandardDialog("WordWheelHintIntroDialog").UntilClosed();
        }
        else if (!_wordWheel.IsHintFree && !_wordWheel.IsHintOpen(puzzle))
        {
            if (!await _economy.CanPay(_wordWheel.HintPrice))
                return;
            if (
                !_wordWheel.HasSeen(WordWheelFlags.SeenHintConfirm)
                && !await _dialogs.Ask<WordWheelHintConfirmViewModel>()
            )
                return;
            _wordWheel.TakeFirstSight(WordWheelFlags.SeenHintConfirm);
        }
        Tell(await _wordWheel.Hint(puzzle));
    }

    /// <summary>Opens wheels before their time. Before coins go for them, the player is asked once more.</summary>
    /// <returns>Whether there is something to play now.</returns>
    public async Task<bool> UnlockPuzzlesFlow(WordWheelPuzzlePricingInfo price)
    {
        var isFilm = price.PuzzlePaymentType == WordWheelPuzzlePaymentType.WatchToEarn;
        if (!isFilm && !await _dialogs.Ask<WordWheelEventCoinSinkViewModel>(price))
            return false;
        Verdict verdict;
        if (isFilm)
        {
            if (
                !await _scenes.ShowWatchToEarn(WatchToEarnSurfacingPoint.CasualGameEvent, shouldShowRewardDialog: false)
            )
                return false;
            // Who has seen the scene gets them, however late the back end hears of it.
            verdict = await _wordWheel.FetchWheels().WrapWithLoadingPage(_dialogs) ? Verdict.Taken : Verdict.Open;
        }
        else
            verdict = await _wordWheel.Unlock(price.PackageModel).WrapWithLoadingPage(_dialogs);
        Tell(verdict);
        return verdict == Verdict.Taken;
    }

    /// <summary>The event may have ended while the player was asked whether he wants to pay.</summary>
    private void Tell(Verdict verdict) =>
        _dialogs.SpawnVerdictDialog(
            verdict,
            refused: _wordWheel.EventEndsAt > TimeUtils.ServerUnix() ? null : "OfferOverDialog"
        );

    public Task WhenKnown(DeepLinkParameters parameters) => _wordWheel.WhenEventsKnown;

    public LinkGoal GoalOf(DeepLinkParameters parameters)
    {
        // A link may be of another week.
        var isOver = parameters.LxContentIdentifier is > 0 and var id && id != _wordWheel.Model.ChallengeId;
        return LinkGoal.ElsewhereIf(_wordWheel.ShouldShowEventCard && !isOver);
    }

    public async Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        if (parameters.LxShowGame == true && _wordWheel.FirstPlayable is { } next)
            await PlayGameInDialogAsync(next);
        else
            await ShowWordWheelDialog(isEndOfPuzzle: false);
    }
}
