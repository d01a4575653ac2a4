using Brisko.Core.Tasks;
using Lexaloo.Store;

namespace Lexaloo.Clubs;

/// <summary>Leads players to the puzzle of the day and through its end, and remembers what they have seen of it.</summary>
public sealed class GuildsDailyPuzzleUIManager
    : InjectableBase,
        IGamesListFeature,
        IGameModeFeature,
        IPopupSource,
        IDeepLinkHandler
{
    private readonly GuildsDailyPuzzleManager _puzzle;
    private readonly GuildsManager _guilds;
    private readonly Func<GuildsUIManager> _flows;
    private readonly Func<GuildsTrophyMomentUIManager> _trophies;
    private readonly DialogManager _dialogs;
    private readonly RewardsUIManager _shows;
    private readonly RewardsManager _rewards;
    private readonly RemoteStorageFacade<RemoteStorageModel.UIGuildsDailyPuzzle> _remote;
    private Task _ending = Task.CompletedTask;

    /// <param name="flows">Made later, as the next one.</param>
    public GuildsDailyPuzzleUIManager(
        GuildsDailyPuzzleManager puzzle,
        GuildsManager guilds,
        Func<GuildsUIManager> flows,
        Func<GuildsTrophyMomentUIManager> trophies,
        DialogManager dialogs,
        RewardsUIManager shows,
        RewardsManager rewards,
        RemoteStorageManager remoteStorage,
        DeepLinkManager links
    )
    {
        (_puzzle, _guilds, _flows, _trophies) = (puzzle, guilds, flows, trophies);
        (_dialogs, _shows, _rewards) = (dialogs, shows, rewards);
        _remote = remoteStorage.Facade<RemoteStorageModel.UIGuildsDailyPuzzle>();
        links.RegisterDeepLinkHandler(DeepLinkHandler.GuildsDailyPuzzle, this);
        Init(puzzle, guilds, dialogs, shows, rewards, remoteStorage, links);
    }

    public GamesListSectionType SectionType => GamesListSectionType.ClubsDailyPuzzle;

    public IReadOnlyList<object> Items => _puzzle.ShouldShowClubsDailyPuzzleOnGamesScreen ? [true] : [];

    public GameModeCardType CardType => GameModeCardType.ClubsDailyPuzzle;

    /// <summary>Here one finds the result until the next day.</summary>
    public bool ShouldShowGameModeCard => _puzzle.CanPlay;

    public IEnumerable<PopupConfig> Popups =>
        [
            new(
                "GuildsDailyPuzzleIntroFtue",
                () => _guilds.IsInGuild && IsUnplayed && !Seen.HasSeenOneClickJoinDialog.Value,
                ShowInvitation
            ),
            new("CdpNonclubMembers", () => !_guilds.IsInGuild && IsUnplayed, ShowInvitation),
        ];

    public RemoteStorageModel.UIGuildsDailyPuzzle Seen => _remote.Model;

    /// <summary>Each result is shared once.</summary>
    public bool CanShareResultWithClub =>
        _guilds.IsInGuild
        && _puzzle.IsPuzzleCompleteAndNotExpired
        && Seen.SharedTimestamp.Value < _puzzle.CurrentGame.EndsAt;

    /// <summary>To the board, or to the result of a puzzle that is over.</summary>
    public void Open()
    {
        if (_puzzle.IsPuzzleCompleteAndNotExpired && _puzzle.CurrentGame.Board is not null)
            ShowResult();
        else
            _dialogs.SpawnDialogWithData<GuildsDailyPuzzleScreenViewModel>();
    }

    public async Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        await WhenInitialized;
        if (parameters.LxAutoJoin == true)
            await _flows().TryJoinFirstOpenRecommendation(JoinSource.DailyPuzzle);
        if (_puzzle.CanPlay)
            Open();
    }

    public void Share()
    {
        if (!CanShareResultWithClub)
            return;
        _puzzle.SendShareResultsMessage();
        Seen.SharedTimestamp.Value = _puzzle.CurrentGame.EndsAt;
    }

    /// <summary>Offers another row, or shows the result. There is one end, whoever tells of it.</summary>
    /// <returns>Whether the puzzle goes on.</returns>
    public async Task<bool> HandleEogFlow()
    {
        if (!_ending.IsCompleted)
            return false;
        var end = new TaskCompletionSource();
        _ending = end.Task;
        try
        {
            if (
                _puzzle.ShouldOfferDesperateBuy
                && _dialogs.SpawnDialogWithData<GuildsDailyPuzzleDesperateBuyDialogViewModel>() is { } offer
            )
                await offer.WhenClosed;
            if (!_puzzle.CurrentGame.IsComplete)
                return true;
            if (_guilds.IsInGuild)
                await ShowStreaks();
            if (ShowResult() is { } result)
                await result.WhenClosed;
            await ShowTrophies();
            return false;
        }
        finally
        {
            end.SetResult();
        }
    }

    private bool IsUnplayed =>
        _puzzle.ShouldShowClubsDailyPuzzleOnGamesScreen
        && _puzzle.CurrentGame.State == GuildsDailyPuzzleGameState.NotStarted;

    private DialogController? ShowInvitation() =>
        _dialogs.SpawnDialogWithData<GuildsDailyPuzzleNonMemberIntroDialogViewModel>();

    /// <summary>How long the player has kept it up, or that it has ended, and what it has brought.</summary>
    private async Task ShowStreaks()
    {
        var isWon = _puzzle.CurrentGame.State == GuildsDailyPuzzleGameState.Win;
        if (
            (isWon || _puzzle.CurrentGame.Streak > 0)
            && _dialogs.SpawnDialogWithData<GuildsDailyPuzzleStreakProgressViewModel>(true) is { } progress
        )
            await progress.WhenClosed;
        foreach (var gift in _puzzle.TakeStreakRewards())
            await _shows.ShowSummary(
                Task.FromResult<MysteryBoxRewardsData?>(_rewards.GenerateMysteryBoxRewardsData(gift.PackageProducts!)),
                new RewardsShow { SummaryId = "guilds_daily_puzzle_streak_rewards" }
            );
    }

    private DialogController? ShowResult() => _dialogs.SpawnDialogWithData<GuildsDailyPuzzleResultViewModel>();

    private async Task ShowTrophies()
    {
        if (_puzzle.CurrentGame is not { StarsEarned: > 0 and var stars } game || !_guilds.IsInGuild)
            return;
        var trophies = game.RewardsConfig.GetValueOrDefault($"{stars}")?.GetValueOrDefault(EconomyManager.GuildsTrophy);
        // The screen goes first.
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.4), default);
        await _trophies().ShowTrophyMomentAsync(TrophySourcesType.TrophySourceDailyPuzzle, trophies?.Quantity ?? 0);
    }
}
