using System.Collections;
using System.Net;
using Lexaloo.Board;
using Lexaloo.Simulation;

namespace Lexaloo.Clubs;

/// <summary>Leads the player to the board of the hour, shows what his word has made, and lets him out in time.</summary>
public sealed class OneWordUIManager : InjectableBase, IDeepLinkHandler, IPostMoveFeature
{
    private const string FTUEPanelProtoId = "one_word_single_panel_ftue";

    private readonly OneWordManager _oneWord;
    private readonly GuildsManager _guilds;
    private readonly Func<GuildsTrophyMomentUIManager> _trophies;
    private readonly GameUIManager _games;
    private readonly GameboardManager _gameboard;
    private readonly DialogManager _dialogs;
    private readonly FtueFlagManager _flags;
    private readonly FTUEUIManager _introductions;
    private readonly NavigationManager _navigation;
    private readonly Observable<bool> _isOpening = new(false);

    public OneWordUIManager(
        OneWordManager oneWord,
        GuildsManager guilds,
        Func<GuildsTrophyMomentUIManager> trophies,
        GameUIManager games,
        GameboardManager gameboard,
        DialogManager dialogs,
        FtueFlagManager flags,
        FTUEUIManager introductions,
        DeepLinkManager links,
        NavigationManager navigation
    )
    {
        (_oneWord, _guilds, _trophies, _games) = (oneWord, guilds, trophies, games);
        (_gameboard, _dialogs, _flags) = (gameboard, dialogs, flags);
        (_introductions, _navigation) = (introductions, navigation);
        // Whoever comes back to the board, as from the store, may have no time left.
        Own(new DataFlowAction(LookAtTime, invokeNow: false, oneWord.State, gameboard.ActiveGameId));
        games.AddMode(GameType.OneWord, new OneWordBoardMode(dialogs, OnWordShown));
        links.RegisterDeepLinkHandler(DeepLinkHandler.OneWordUIManager, this);
        Init(oneWord, guilds, games, gameboard, flags, introductions, links, navigation);
    }

    public int PostMovePlace => 10;

    private bool IsOnBoard => _gameboard.IsAttachedTo(GameType.OneWord);

    /// <summary>To the board while the player may lay a word, and then to the words of all.</summary>
    /// <param name="source">One of the names in <see cref="OneWordTaxonomy"/>.</param>
    public void Open(string source)
    {
        if (_oneWord.State.Value == OneWordState.Played)
        {
            if (source == OneWordTaxonomy.ClubHubButton)
                OneWordTaxonomy.TrackClickTodaysLeaderboard();
            if (_oneWord.IsFetchLeaderboardStale())
                _oneWord.Refresh().DoNotAwait(Log<OneWordUIManager>.Instance);
            ShowWords(isCurrent: true);
        }
        else
            Begin(source).DoNotAwait(Log<OneWordUIManager>.Instance);
    }

    private async Task Begin(string source)
    {
        if (await _flags.IsIntroduced(FtueFlagType.OneWord).WrapWithLoadingPage(_dialogs))
            await Start(source);
        else
            ShowFTUE(() => Start(source).DoNotAwait(Log<OneWordUIManager>.Instance));
    }

    /// <param name="onContinue">Not for who only closes it: the clock would run.</param>
    public void ShowFTUE(Action? onContinue = null) =>
        _introductions.ShowSinglePanelDialog(
            FTUEPanelProtoId,
            new FTUECallbacks
            {
                OnViewed = OneWordTaxonomy.TrackFtue,
                OnSeen = () => _flags.SetFtueFlagData(FtueFlagType.OneWord, FtueFlagState.FtueComplete),
                OnContinue = onContinue,
            }
        );

    /// <param name="isCurrent">Else those of the hour before.</param>
    public DialogController? ShowWords(bool isCurrent) =>
        _dialogs.SpawnDialogWithData<OneWordLeaderboardScreenViewModel>(isCurrent);

    public Task WhenKnown(DeepLinkParameters parameters) => _oneWord.WhenClubFetched;

    public LinkGoal GoalOf(DeepLinkParameters parameters) => LinkGoal.ElsewhereIf(_oneWord.IsEnabled);

    public async Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        await _navigation.NavigateToAsync(NavigationRoute.ClubsChat);
        Open(OneWordTaxonomy.Deeplink);
    }

    public IEnumerator? ShowAfterMove(GameboardViewModel board) =>
        board.Simulation?.Game.GameType == GameType.OneWord && _oneWord.Answer is { } answer ? Await(answer) : null;

    private async Task Start(string source)
    {
        if (_isOpening.Value)
            return;
        using var opening = _isOpening.Begin();
        var (game, status) = await _oneWord.Open().WrapWithLoadingPage(_dialogs);
        if (game is not null)
        {
            OneWordTaxonomy.TrackStartOneWordGame(source);
            await _games.EnterGame(game, "games_list", showChat: false);
        }
        else if (status == (int)HttpStatusCode.BadRequest && _oneWord.State.Value == OneWordState.Played)
            // Old news had come last, by which he still had his turn.
            ShowWords(isCurrent: true);
        else if (status == (int)HttpStatusCode.BadRequest)
            ShowError("OneWordAlreadyPlayedDialog");
        else if (status == (int)HttpStatusCode.Conflict)
            ShowError("OneWordLeaderboardFullDialog");
        else
        {
            OneWordTaxonomy.TrackErrorDialog("error");
            _dialogs.SpawnStandardErrorDialog();
        }
    }

    private void ShowError(string dialog)
    {
        OneWordTaxonomy.TrackErrorDialog(dialog);
        _dialogs.SpawnStandardDialog(dialog);
    }

    private IEnumerator Await(Task<bool> answer)
    {
        if (!answer.IsCompleted)
        {
            using var wait = _dialogs.Waits.Begin();
            while (!answer.IsCompleted)
                yield return null;
        }
        if (!answer.IsCompletedSuccessfully || !answer.Result)
            yield break;
        var flight = _trophies().ShowTrophyMomentAsync(TrophySourcesType.TrophySourceOneWord, _oneWord.Reward);
        while (!flight.IsCompleted)
            yield return null;
    }

    private void OnWordShown() => Leave().DoNotAwait(Log<OneWordUIManager>.Instance);

    private async Task Leave()
    {
        await ShowOutcome().UntilClosed();
        GoBack();
    }

    /// <returns>None for whoever has lost his club: he reads of that there.</returns>
    private DialogController? ShowOutcome() =>
        !_guilds.IsInGuild ? null
        : _oneWord.Answer is { IsCompletedSuccessfully: true, Result: true } ? ShowWords(isCurrent: true)
        : _oneWord is { WhenAnswerKnown.IsCompleted: true, State.Value: not OneWordState.Playing }
            ? _dialogs.SpawnStandardDialog("CameTooLateDialog")
        : _dialogs.SpawnFailureDialog(_oneWord.WhenAnswerKnown);

    private void LookAtTime()
    {
        if (IsOnBoard && _oneWord is { Answer: null, State.Value: not OneWordState.Playing })
            EndTurn().DoNotAwait(Log<OneWordUIManager>.Instance);
    }

    private async Task EndTurn()
    {
        if (_guilds.IsInGuild)
        {
            OneWordTaxonomy.TrackGameTimerExpired();
            await _dialogs.SpawnDialogWithData<TimesUpBannerDialogViewModel>().UntilClosed();
        }
        GoBack();
    }

    private void GoBack()
    {
        // He may be on his way to other games.
        if (IsOnBoard && !_navigation.IsNavigating.Value)
            _navigation.NavigateTo(NavigationRoute.ClubsChat);
    }
}
