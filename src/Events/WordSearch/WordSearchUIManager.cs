using Brisko.Core.Tasks;
using Brisko.Plenk.Services.Common;
using Lexaloo.Board;
using Lexaloo.Store;

namespace Lexaloo.Events;

/// <summary>Leads players into the word search, gives them hints, and says at its end what comes next.</summary>
public sealed partial class WordSearchUIManager
    : InjectableBase,
        IDeepLinkHandler,
        IGameModeFeature,
        IPopupSource,
        IAfterTurnFeature
{
    private const int BannerPlace = 10;

    private static readonly TimeSpan UntilCardShows = TimeSpan.FromSeconds(1);

    private readonly WordSearchManager _wordSearch;
    private readonly DialogManager _dialogs;
    private readonly NavigationManager _navigation;
    private readonly RewardsUIManager _rewardPages;
    private readonly FTUEUIManager _introductions;
    private readonly EconomyManager _economy;
    private readonly LocalNotificationManager _notifications;
    private readonly Func<CrosswordsUIManager?> _crosswords;
    private readonly Func<IAdsManager?> _ads;

    public WordSearchUIManager(
        WordSearchManager wordSearch,
        DialogManager dialogs,
        DeepLinkManager links,
        NavigationManager navigation,
        RewardsUIManager rewardPages,
        FTUEUIManager introductions,
        EconomyManager economy,
        LocalNotificationManager notifications,
        Outbox outbox,
        Func<CrosswordsUIManager?> crosswords,
        Func<IAdsManager?> ads
    )
    {
        (_crosswords, _ads) = (crosswords, ads);
        (_wordSearch, _dialogs, _navigation) = (wordSearch, dialogs, navigation);
        (_rewardPages, _introductions) = (rewardPages, introductions);
        (_economy, _notifications) = (economy, notifications);
        outbox.ShowLate<SolvedWordSearch, ProtoWordSearchDataResponse>(this, (_, answer) =>
            rewardPages.ShowArrival(WordSearchManager.PrizeOf(answer)?.PackageProducts ?? [])
        );
        notifications.RegisterProvider(LocalNotificationFeature.WordSearch, this);
        links.RegisterDeepLinkHandler(DeepLinkHandler.WordSearchUIManager, this);
        Init(wordSearch, dialogs, links, navigation, rewardPages, introductions, economy, notifications);
    }

    public GameModeCardType CardType => GameModeCardType.WordSearch;

    public bool ShouldShowGameModeCard => _wordSearch.IsWordSearchVisible && !IsDayKnown.IsAwaited;

    public Knowledge IsDayKnown => _wordSearch.IsDayKnown;

    public IEnumerable<PopupConfig> Popups =>
        [
            new(
                "WordSearchIntro",
                () => IsUnknown && !IsCrosswordThere,
                () => _dialogs.SpawnDialogWithData<WordSearchIntroDialogViewModel>()
            ),
            new(
                "WordSearchCrosswordsIntro",
                () => IsUnknown && IsCrosswordThere,
                () => _dialogs.SpawnDialogWithData<WordSearchOrCrosswordsIntroDialogViewModel>()
            ),
            new("CrosswordsIntro", () => !IsUnknown && IsCrosswordThere, () => _crosswords()?.ShowIntroDialog()),
            new(
                "WordSearchUpsell",
                () => _wordSearch is { IsPuzzleReadyToPlay: true, BoardModel.WordsFound.Count: 0 } && !IsUnknown,
                () => _dialogs.SpawnDialogWithData<WordSearchUpsellDialogViewModel>()
            ),
        ];

    private bool IsUnknown => _wordSearch is { IsPuzzleReadyToPlay: true, Model.HasSeenFtueInfoDialog: false };

    /// <summary>Only who plays in English has one.</summary>
    private bool IsCrosswordThere => _crosswords()?.ShouldShowCrosswordsIntroDialog() == true;

    public IEnumerable<AfterTurnCellKind> AfterTurnCells =>
        [
            new(
                AfterTurnCellType.WordSearch,
                AfterTurnSection.Pve,
                () => _wordSearch.IsPuzzleReadyToPlay,
                _ =>
                    [
                        new(
                            AfterTurnCellType.WordSearch,
                            LocMain.Text("word_search_title"),
                            LocMain.Text("puzzle_card_play")
                        )
                        {
                            Subtitle = _wordSearch.BoardModel!.CategoryName,
                        },
                    ]
            ),
        ];

    public IEnumerable<AfterTurnBanner> GetAfterTurnBanners(bool isOnBoard) =>
        !isOnBoard
        && _navigation.CurrentRoute.Value?.RouteName == NavigationRoute.WordSearch
        && _wordSearch.TimeToNextPuzzleSeconds > 0
            ? [new("NextWordSearch", BannerPlace)]
            : [];

    public async Task ShowWordSearchScreen()
    {
        var isKnown =
            _wordSearch.IsPuzzleReadyToPlay || await _wordSearch.FetchWordSearchPuzzle().WrapWithLoadingPage(_dialogs);
        if (_wordSearch.IsPuzzleReadyToPlay)
            _navigation.NavigateTo(NavigationRoute.WordSearch);
        // Today's is solved, and its card tells when the next one comes.
        else if (isKnown && _wordSearch.IsWordSearchVisible)
            _navigation.NavigateTo(NavigationRoute.Events);
        else
            _dialogs.SpawnStandardErrorDialog();
    }

    public void ShowWordSearchThreePanelFtueDialog() =>
        _introductions.ShowMultiPanelDialog(
            "ftue_config_word_search",
            new()
            {
                OnViewed = static () => WordSearchTaxonomy.TrackFtue("view"),
                OnSeen = _wordSearch.MarkFtueInfoDialogSeen,
                OnContinue = static () => WordSearchTaxonomy.TrackFtue("click"),
                OnClose = static () => WordSearchTaxonomy.TrackFtue("dismiss"),
            }
        );

    /// <summary>Shows a letter, for a hint that the player has or buys.</summary>
    public async Task AttemptShowHint()
    {
        if (!_wordSearch.IsHintPossible)
            return;
        if (_wordSearch.TakeHintLeft())
            return;
        var verdict = await _wordSearch.UseHint().WrapWithLoadingPage(_dialogs);
        if (verdict == Verdict.Explained)
            WordSearchTaxonomy.TrackOutOfCoinsMiniStore(_economy.CoinBalance);
        _dialogs.SpawnVerdictDialog(verdict);
    }

    /// <summary>The last word is found.</summary>
    public async Task ShowEndOfGameFlow()
    {
        RemindOfNextDays();
        // The answer may bring the next one.
        var board = _wordSearch.BoardModel;
        var answer = _wordSearch.CompleteWordSearchPuzzle();
        await Task.WhenAny(answer, _dialogs.Waits.WhenTooLong).WrapWithLoadingPage(_dialogs);
        if (!answer.IsCompleted)
            ShowArrival(answer).DoNotAwait(Log<WordSearchUIManager>.Instance);
        var prize = answer.IsCompleted ? await answer : null;
        if (_wordSearch.IsPuzzleOos)
        {
            await _dialogs.SpawnStandardDialog("WordSearchOutOfSyncDialog").UntilClosed();
            _dialogs.CloseAllEligibleDialogs(animateOut: true);
            return;
        }
        if (prize?.PackageProducts is { Count: > 0 } products)
            await _rewardPages.ShowRewards(products, prize.PackageThumbnail ?? "mystery_box_gold_05");
        if (_ads() is { } ads)
            await ads.ShowInterstitial(null, "WordSearch");
        var solved = _dialogs.SpawnDialogWithData<WordSearchPuzzleCompleteViewModel>(board);
        if (solved is null || !_wordSearch.Model.IsAllPuzzlesComplete)
            return;
        await solved.WhenClosed;
        _dialogs.SpawnDialogWithData<WordSearchFinalPuzzleCompleteDialogViewModel>();
    }

    /// <summary>Whoever was led elsewhere while the last word was celebrated sees there what he has won.</summary>
    public Task ShowUncelebrated() => ShowArrival(_wordSearch.CompleteWordSearchPuzzle());

    /// <summary>Who leaves his first puzzle learns where he finds it again.</summary>
    public void PointAtCard()
    {
        if (!_wordSearch.Model.HasSeenFtueTooltip)
            PointLater().DoNotAwait(Log<WordSearchUIManager>.Instance);
    }

    private async Task ShowArrival(Task<MultipleRewardsData?> answer)
    {
        if (await answer is { PackageProducts: { } products })
            await _rewardPages.ShowArrival(products);
    }

    private static async Task PointLater()
    {
        await TaskUtil.Delay(UntilCardShows);
        GameEventBus.Instance.Dispatch(WordSearchShowGameModeCellFtue.Instance);
    }

    /// <summary>Whoever starts the game by a link may be here before the puzzle.</summary>
    public Task WhenKnown(DeepLinkParameters parameters) =>
        !_wordSearch.IsWordSearchVisible ? _wordSearch.FetchWordSearchPuzzle() : Task.CompletedTask;

    public LinkGoal GoalOf(DeepLinkParameters parameters) => LinkGoal.ElsewhereIf(_wordSearch.IsWordSearchVisible);

    public Task ExecuteDeepLink(DeepLinkParameters parameters) => ShowWordSearchScreen();
}
