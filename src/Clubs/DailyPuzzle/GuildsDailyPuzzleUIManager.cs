using Brisko.Core.Tasks;
using Lexaloo.Board;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;
using Lexaloo.Store;

namespace Lexaloo.Clubs;

/// <summary>Leads players to the puzzle of the day and through its end, and remembers what they have seen of it.</summary>
public sealed partial class GuildsDailyPuzzleUIManager
    : InjectableBase,
        IGamesListFeature,
        IGameModeFeature,
        IFeatureCarouselFeature,
        IPopupSource,
        IDeepLinkHandler
{
    private static readonly TimeSpan TimeToScroll = TimeSpan.FromSeconds(1);

    private readonly GuildsDailyPuzzleManager _puzzle;
    private readonly GuildsManager _guilds;
    private readonly Func<GuildsUIManager> _flows;
    private readonly Func<GuildsTrophyMomentUIManager> _trophies;
    private readonly Func<IAdsManager?> _ads;
    private readonly Func<IGamesListManager?> _gamesList;
    private readonly DialogManager _dialogs;
    private readonly NavigationManager _navigation;
    private readonly RewardsUIManager _shows;
    private readonly FTUEUIManager _introductions;
    private readonly RemoteStorageFacade<RemoteStorageModel.UIGuildsDailyPuzzle> _remote;
    private Task _joining = Task.CompletedTask;

    /// <param name="flows">Made later, as the next one.</param>
    public GuildsDailyPuzzleUIManager(
        GuildsDailyPuzzleManager puzzle,
        GuildsManager guilds,
        Func<GuildsUIManager> flows,
        Func<GuildsTrophyMomentUIManager> trophies,
        Func<IAdsManager?> ads,
        Func<IGamesListManager?> gamesList,
        DialogManager dialogs,
        NavigationManager navigation,
        RewardsUIManager shows,
        FTUEUIManager introductions,
        RemoteStorageManager remoteStorage,
        DeepLinkManager links,
        Outbox outbox
    )
    {
        (_puzzle, _guilds, _flows, _trophies) = (puzzle, guilds, flows, trophies);
        (_ads, _gamesList) = (ads, gamesList);
        (_dialogs, _navigation, _shows, _introductions) = (dialogs, navigation, shows, introductions);
        _remote = remoteStorage.Facade<RemoteStorageModel.UIGuildsDailyPuzzle>();
        links.RegisterDeepLinkHandler(DeepLinkHandler.GuildsDailyPuzzle, this);
        outbox.ShowLate<PuzzleRow, GuildsDailyPuzzleGameDataResponse>(this, ShowLatePrizes);
        Init(puzzle, guilds, dialogs, navigation, shows, remoteStorage, links);
    }

    public GamesListSectionType SectionType => GamesListSectionType.ClubsDailyPuzzle;

    public IReadOnlyList<object> Items => _puzzle.ShouldShowClubsDailyPuzzleOnGamesScreen ? [true] : [];

    public GameModeCardType CardType => GameModeCardType.ClubsDailyPuzzle;

    /// <summary>Here one finds the result until the next day.</summary>
    public bool ShouldShowGameModeCard => _puzzle.CanPlay || _puzzle.WaitsForClub;

    public Knowledge IsDayKnown => _puzzle.PuzzleFetched;

    public FeatureCarouselSection SectionName => FeatureCarouselSection.ClubsDailyPuzzle;

    public int CardCount => _puzzle.ShouldShowClubsDailyPuzzleOnGamesScreen || _puzzle.WaitsForClub ? 1 : 0;

    public IEnumerable<PopupConfig> Popups =>
        [
            new(
                "GuildsDailyPuzzleIntroFtue",
                () =>
                    !Seen.HasSeenOneClickJoinDialog.Value
                    && (IsUnplayed || _puzzle.WaitsForClub)
                    && CanUserSeeIntroDialog,
                () => _dialogs.SpawnDialogWithData<GuildsDailyPuzzleIntroDialogViewModel>(_guilds.IsInGuild, true),
                () => Seen.HasSeenOneClickJoinDialog.Value = false
            ),
            new(
                "CdpNonclubMembers",
                () => !_guilds.IsInGuild && IsUnplayed && _puzzle.IsInHisLanguage,
                () => _dialogs.SpawnDialogWithData<GuildsDailyPuzzleNonMemberIntroDialogViewModel>()
            ),
            new(
                "GuildsDailyPuzzleStreakRewardsAnnouncement",
                // It leads to the board. Who has never played doesn't know yet what there are gifts for.
                () =>
                    _guilds.IsInGuild
                    && IsUnplayed
                    && _puzzle.HasEverCompletedClubsDailyPuzzle
                    && !Seen.HasSeenStreakRewardsAnnouncement.Value,
                ShowStreakRewardsAnnouncement,
                () => Seen.HasSeenStreakRewardsAnnouncement.Value = false
            ),
        ];

    public RemoteStorageModel.UIGuildsDailyPuzzle Seen => _remote.Model;

    /// <summary>Also what he has seen on other devices.</summary>
    public Task WhenSeenIsKnown => _remote.WhenFirstFetchComplete;

    /// <summary>Something for the puzzle waits in the first club of somebody who has played without one.</summary>
    public bool HasJoinGift =>
        _guilds is { IsInGuild: false, IsEnabledAndFeatureUnlocked: true }
        && _puzzle is { HasEverCompletedClubsDailyPuzzle: true, IsJoinGiftTaken: false, JoinTrophies: > 0 };

    /// <summary>Each result is shared once.</summary>
    public bool CanShareResultWithClub =>
        _guilds.IsInGuild
        && _puzzle.IsPuzzleCompleteAndNotExpired
        && Seen.SharedTimestamp.Value < _puzzle.CurrentGame.EndsAt;

    public ForesightButtonState GetForesightPowerupButtonState() =>
        _puzzle.CurrentGame is not { IsComplete: false, Board: not null } game || _puzzle.HasPuzzleExpired
            ? ForesightButtonState.PuzzleEnded
        : game.NumForesightPowerupMoves >= game.Foresight?.MaxNumberOfUses ? ForesightButtonState.OutOfUses
        : game.AreAllLettersRevealed ? ForesightButtonState.OutOfLetters
        : ForesightButtonState.Enabled;

    /// <summary>Only the result is left to be seen. Whoever can still get another row is asked on the board.</summary>
    public bool HasEnded =>
        _puzzle is { IsPuzzleCompleteAndNotExpired: true, ShouldOfferDesperateBuy: false, CurrentGame.Board: not null };

    /// <summary>To the board, or to the result of a puzzle that is over.</summary>
    public void Open()
    {
        // Nobody needs to be shown any more where it is.
        Seen.HasSeenOneClickJoinDialog.Value = true;
        if (HasEnded)
            ShowResultDialog(_puzzle.CurrentGame);
        else
            _dialogs.SpawnDialogWithData<GuildsDailyPuzzleScreenViewModel>();
    }

    /// <summary>Who has no club gets into one first, if clubs are open to him.</summary>
    /// <param name="named">The club of which he has read, if any.</param>
    public void OpenInClub(GuildModel? named = null)
    {
        if (_guilds.IsInGuild || !_guilds.IsFeatureUnlocked())
            Open();
        else
            JoinAndGoOn(Open, named);
    }

    /// <summary>Who can't be taken into a club chooses one himself.</summary>
    /// <param name="next">What comes after the welcome.</param>
    /// <param name="named">The club of which he has read, if any.</param>
    public void JoinAndGoOn(Action next, GuildModel? named = null)
    {
        if (_joining.IsCompleted)
            (_joining = JoinAndGoOnAsync(next, named)).DoNotAwait(Log<GuildsDailyPuzzleUIManager>.Instance);
    }

    /// <summary>Shows whoever looks at his games where the puzzle stands among them.</summary>
    public void PointOutCell()
    {
        if (_navigation.CurrentRoute.Value?.RouteName is NavigationRoute.ColdLaunch or NavigationRoute.Games)
            PointOutCellAsync().DoNotAwait(Log<GuildsDailyPuzzleUIManager>.Instance);
    }

    /// <summary>Players hear of clubs first.</summary>
    public void SetTimeToEnableIntroDialog() =>
        Seen.EnableIntroDialogAt.Value =
            TimeUtils.ServerUnixMS() + _puzzle.SurfacingTimeAfterFtueMinutes * TimeUtils.MinuteInMillis;

    /// <summary>One tap, and the player is in a club.</summary>
    public Task<bool> Join(JoinSource source, GuildModel? named = null) =>
        _flows().TryJoinFirstOpenRecommendation(source, named);

    /// <summary>Whoever starts the game by a reminder may be here before the puzzle.</summary>
    public Task WhenKnown(DeepLinkParameters parameters) => _puzzle.PuzzleFetched.WhenValueIsTrueAsync();

    public LinkGoal GoalOf(DeepLinkParameters parameters) =>
        LinkGoal.ElsewhereIf(_puzzle.WaitsForClub || _puzzle.CanPlay);

    public Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        if (_puzzle.WaitsForClub || _puzzle.CanPlay && parameters.LxAutoJoin == true)
            OpenInClub();
        else
            Open();
        return Task.CompletedTask;
    }

    /// <summary>How it goes.</summary>
    public DialogController? ShowMainIntroFTUE() =>
        _introductions.ShowMultiPanelDialog(
            "ftue_config_clubs_daily_puzzle",
            new FTUECallbacks
            {
                OnViewed = GuildsDailyPuzzleTaxonomy.TrackFTUEView,
                OnIndexChanged = static _ => GuildsDailyPuzzleTaxonomy.TrackFTUEClick("continue"),
                OnSeen = () => Seen.HasSeenIntroMainFTUE.Value = true,
                OnContinue = static () => GuildsDailyPuzzleTaxonomy.TrackFTUEClick("dismiss"),
                OnNotNow = static () => GuildsDailyPuzzleTaxonomy.TrackFTUEClick("dismiss"),
            }
        );

    public void Share()
    {
        if (!CanShareResultWithClub)
            return;
        _puzzle.SendShareResultsMessage();
        Seen.SharedTimestamp.Value = _puzzle.CurrentGame.EndsAt;
        _goesToTalk = true;
        if (_ending.IsCompleted)
            GoToTalk();
    }

    private bool IsUnplayed =>
        _puzzle.ShouldShowClubsDailyPuzzleOnGamesScreen
        && _puzzle.CurrentGame.State == GuildsDailyPuzzleGameState.NotStarted;

    private bool CanUserSeeIntroDialog =>
        _guilds.HasEverJoinedGuild
        || Seen.EnableIntroDialogAt.Value is > 0 and var time && time < TimeUtils.ServerUnixMS();

    private async Task JoinAndGoOnAsync(Action next, GuildModel? named)
    {
        var isIn = await Join(JoinSource.DailyPuzzle, named);
        await _flows().ShowJoined(isIn);
        if (isIn)
            next();
    }

    private async Task PointOutCellAsync()
    {
        // Whoever has just joined gets another one.
        await _puzzle.PuzzleFetched.WhenValueIsTrueAsync();
        // Where the list has no place for it, it stands among the ways to play.
        _gamesList()?.SetScrollTarget(GamesListSectionType.GameMode);
        _gamesList()?.SetScrollTarget(GamesListSectionType.ClubsDailyPuzzle);
        await TaskUtil.Delay(TimeToScroll);
        GameEventBus.Instance.Dispatch(GuildsDailyPuzzleShowGameListCellFtue.Instance);
    }

    private DialogController? ShowStreakRewardsAnnouncement()
    {
        var dialog = _dialogs.SpawnDialogWithData<GuildsDailyPuzzleStreakRewardsDialogViewModel>();
        Seen.HasSeenStreakRewardsAnnouncement.Value |= dialog is not null;
        return dialog;
    }
}
