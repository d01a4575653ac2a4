using Brisko.Plenk.Services.Common;
using Lexaloo.Board;
using Lexaloo.Clubs;

namespace Lexaloo.Events;

/// <summary>Leads players into the crossword, and says at its end what comes next.</summary>
public sealed partial class CrosswordsUIManager : InjectableBase, IDeepLinkHandler, IGameModeFeature, IPopupSource
{
    private const string AlreadyCompletedErrorDialog = "CrosswordsCompleteErrorAlreadyCompletedDialog";
    private const string SinglePanelFtueProtoId = "crosswords_single_panel_ftue";
    private const int AlreadyCompletedError409 = 409;

    private readonly ICrosswordsService _service;
    private readonly CrosswordsManager _crosswords;
    private readonly NavigationManager _navigation;
    private readonly DialogManager _dialogs;
    private readonly EconomyManager _economy;
    private readonly FTUEUIManager _introductions;
    private readonly FtueFlagManager _flags;
    private readonly GuildsManager _guilds;
    private readonly Func<GuildsUIManager> _clubs;
    private readonly Func<IAdsManager?> _ads;
    private readonly SoundSystem _sounds;
    private readonly Random _random;
    private readonly Outbox _outbox;
    private int _player;

    /// <summary>Whose result the player has seen.</summary>
    private CrosswordsGameModel? _shown;

    public CrosswordsUIManager(
        ICrosswordsService service,
        CrosswordsManager crosswords,
        NavigationManager navigation,
        DialogManager dialogs,
        EconomyManager economy,
        FTUEUIManager introductions,
        FtueFlagManager flags,
        GuildsManager guilds,
        Func<GuildsUIManager> clubs,
        Func<IAdsManager?> ads,
        SoundSystem sounds,
        DeepLinkManager links,
        Random random,
        Outbox outbox
    )
    {
        (_service, _crosswords, _navigation, _dialogs) = (service, crosswords, navigation, dialogs);
        (_economy, _introductions, _flags) = (economy, introductions, flags);
        (_guilds, _clubs, _ads, _sounds, _random) = (guilds, clubs, ads, sounds, random);
        _outbox = outbox;
        outbox.Follow<CrosswordHelp>(this, Take);
        Cursor = new(crosswords);
        links.RegisterDeepLinkHandler(DeepLinkHandler.CrosswordsUIManager, this);
        Init(navigation, crosswords, dialogs, economy, introductions, flags, guilds, links, outbox);
    }

    public CrosswordsCursor Cursor { get; }

    public GameModeCardType CardType => GameModeCardType.Crosswords;

    public bool ShouldShowGameModeCard => _crosswords.IsActiveAndReady && !IsDayKnown.IsAwaited;

    public Knowledge IsDayKnown => _crosswords.IsDayKnown;

    public IEnumerable<PopupConfig> Popups =>
        [new("CrosswordsIntroFtue", ShouldShowCrosswordsIntroDialog, ShowIntroDialog)];

    public bool ShouldShowCrosswordsIntroDialog() =>
        _crosswords.IsActiveAndReady && !_crosswords.IsCurrentPuzzleComplete;

    public DialogController? ShowIntroDialog() => _dialogs.SpawnDialogWithData<CrosswordsIntroDialogViewModel>();

    /// <summary>Everything that comes before the crossword, and then itself.</summary>
    public async Task BeginCrosswordPuzzleScreenEntryFlowAsync()
    {
        // It comes while the player reads what crosswords are.
        if (!_crosswords.IsCurrentPuzzleDefinitionFetched)
            _crosswords.FetchCurrentPuzzleDefinitionAsync().DoNotAwait(Log<CrosswordsUIManager>.Instance);
        if (!await _flags.IsIntroduced(FtueFlagType.CrosswordsOnePanelFtue).WrapWithLoadingPage(_dialogs))
            await ShowCrosswordsFtueDialogAsync(isFtueFlow: true);
        if (!await IsDefinitionThere())
            return;
        if (!_crosswords.Model.HasSeenPreviewDialog && !await _dialogs.Ask<CrosswordsPreviewDialogViewModel>())
            return;
        // The day may have turned before his eyes.
        if (!await IsDefinitionThere())
            return;
        if (_crosswords.ShouldShowGameEntryInterstitial)
            await ShowInterstitial();
        if (_crosswords.IsCurrentPuzzleComplete)
            _dialogs.SpawnStandardDialog(AlreadyCompletedErrorDialog);
        else
            _navigation.NavigateTo(NavigationRoute.Crosswords);
    }

    private async Task<bool> IsDefinitionThere()
    {
        if (_crosswords.IsCurrentPuzzleDefinitionFetched || await LoadCurrentPuzzleDefinitionAsync())
            return true;
        _dialogs.SpawnStandardErrorDialog();
        return false;
    }

    /// <param name="isFtueFlow">Not when the player asked for it.</param>
    public async Task ShowCrosswordsFtueDialogAsync(bool isFtueFlow)
    {
        var dialog = _introductions.ShowSinglePanelDialog(
            SinglePanelFtueProtoId,
            new()
            {
                OnViewed = static () => CrosswordsTaxonomy.TrackFtue("view"),
                OnContinue = static () => CrosswordsTaxonomy.TrackFtue("click"),
                OnClose = static () => CrosswordsTaxonomy.TrackFtue("dismiss"),
            }
        );
        if (dialog is null)
            return;
        await dialog.WhenClosed;
        if (isFtueFlow)
            _flags.SetFtueFlagData(FtueFlagType.CrosswordsOnePanelFtue, FtueFlagState.FtueComplete);
    }

    public Task WhenKnown(DeepLinkParameters parameters) =>
        _crosswords is { IsEnabled: true, IsCurrentPuzzleStatusFetched: false }
            ? _crosswords.FetchCurrentPuzzleStatusAsync()
            : Task.CompletedTask;

    /// <summary>That it is solved, or can't be loaded, is said over what the player looks at.</summary>
    public LinkGoal GoalOf(DeepLinkParameters parameters) =>
        !_crosswords.IsEnabled ? LinkGoal.Nowhere
        : _crosswords is { IsCurrentPuzzleStatusFetched: true, IsCurrentPuzzleComplete: false } ? LinkGoal.Elsewhere
        : LinkGoal.Here;

    public async Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        if (!_crosswords.IsCurrentPuzzleStatusFetched)
            _dialogs.SpawnStandardErrorDialog();
        else if (!_crosswords.IsCurrentPuzzleComplete)
            await BeginCrosswordPuzzleScreenEntryFlowAsync();
        else if (_guilds.IsInGuild)
            _dialogs.SpawnStandardDialog(AlreadyCompletedErrorDialog);
        else
            await ShowGuildsUpsellOnCompletionDialog();
    }

    /// <summary>All squares hold their letters. That counts at once, unless the player has also solved it elsewhere.</summary>
    public async Task StartCompletionFlowAsync(long timeSpent)
    {
        var seconds = (int)Math.Clamp(timeSpent, 1, int.MaxValue);
        // The next day may begin before the answer.
        var game = _crosswords.Model.CurrentGame!;
        var submission = _crosswords.SubmitPuzzleCompletionAsync(seconds);
        SetTime(seconds);
        GameEventBus.Instance.Dispatch(CrosswordsPuzzleComplete.Instance);
        // Without an answer it is said later.
        if (
            await submission is not { Verdict: Verdict.Refused } refusal
            || ServiceClientUtils.IsLoggedOutResult(refusal)
        )
            return;
        SetTime(0);
        if (_shown != game)
            await HandleCompletionError(refusal.Response?.Status);
        else
            // Who reads his result already needn't hear that he had one before.
            await _crosswords.FetchCurrentPuzzleStatusAsync();

        void SetTime(int time)
        {
            _crosswords.Change(_ => game.TimeTakenToCompleteSeconds = time);
            GameEventBus.Instance.Dispatch(GameModeSectionNeedsUpdateEvent.Instance);
        }
    }

    /// <summary>After the letters have jumped for joy.</summary>
    public async Task ShowResult(CrosswordsGameModel solved)
    {
        // It was refused meanwhile.
        if (solved.TimeTakenToCompleteSeconds == 0)
            return;
        _shown = solved;
        var player = _player;
        if (_crosswords.ShouldShowGameCompletionInterstitial)
            await ShowInterstitial();
        if (player == _player)
            _dialogs.SpawnDialogWithData<CrosswordsCompletionDialogViewModel>(solved, true);
    }

    /// <summary>Offers a club to whoever has solved a crossword and is in none.</summary>
    public async Task ShowGuildsUpsellOnCompletionDialog()
    {
        if (!_crosswords.IsCurrentPuzzleDefinitionFetched)
            await LoadCurrentPuzzleDefinitionAsync();
        _dialogs.SpawnDialogWithData<CrosswordsCompletionDialogViewModel>(_crosswords.Model.CurrentGame, false);
    }

    public async Task AttemptToJoinRecommendedGuild(GuildModel? named)
    {
        var isIn = await _clubs().TryJoinFirstOpenRecommendation(JoinSource.Crosswords, named);
        if (isIn)
            CrosswordsTaxonomy.TrackJoinGuild(_guilds.CurrentGuild?.GuildId.Value);
        await _clubs().ShowJoined(isIn);
    }

    protected override void InitializeDefaults() => _shown = null;

    protected override Task DoLogin()
    {
        if (_crosswords.Model.PendingHelp is { } old)
        {
            _crosswords.Change(static model => model.PendingHelp = null);
            _service
                .PurchasePowerup(new(old.PuzzleId, old.Powerup, old.Cells), old.Key)
                .DoNotAwait(Log<CrosswordsUIManager>.Instance);
        }
        return Task.CompletedTask;
    }

    protected override void DoLogout() => _player++;

    private Task ShowInterstitial() => _ads()?.ShowInterstitial(null, "Crosswords") ?? Task.CompletedTask;

    private async Task<bool> LoadCurrentPuzzleDefinitionAsync()
    {
        using var wait = _dialogs.Waits.Begin();
        if (!_crosswords.IsCurrentPuzzleStatusFetched)
            await _crosswords.FetchCurrentPuzzleStatusAsync();
        return await _crosswords.FetchCurrentPuzzleDefinitionAsync();
    }

    private async Task HandleCompletionError(int? status)
    {
        var isKnown = status == AlreadyCompletedError409;
        var dialog = isKnown
            ? _dialogs.SpawnStandardDialog(AlreadyCompletedErrorDialog)
            : _dialogs.SpawnStandardErrorDialog();
        await dialog.UntilClosed();
        if (isKnown)
            _crosswords.FetchCurrentPuzzleStatusAsync().DoNotAwait(Log<CrosswordsUIManager>.Instance);
        _navigation.NavigateTo(NavigationRoute.Games);
    }
}
