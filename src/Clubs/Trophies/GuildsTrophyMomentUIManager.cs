using System.Collections;
using Brisko.Core.Tasks;
using Lexaloo.Board;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Clubs;

/// <summary>
/// Tells what the player has won for his club: over his board by a banner, beside the result of a game, and elsewhere by
/// trophies that fly.
/// </summary>
public sealed class GuildsTrophyMomentUIManager
    : InjectableBase,
        IPostMoveFeature,
        IEventSubscriber<EndOfGameShownEvent>
{
    /// <summary>Shorter games bring nothing at their end.</summary>
    private const int MinMovesForEOGTrophyMoment = 10;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(1);

    private readonly GuildsManager _guilds;
    private readonly GuildsLeaderboardManager _boards;
    private readonly GuildsLeaderboardUIManager _leagues;
    private readonly GuildsTrophyManager _trophies;
    private readonly DialogManager _dialogs;
    private readonly Func<ISoundSystem?> _sounds;
    private readonly RemoteStorageFacade<RemoteStorageModel.GuildsTrophy> _remote;
    private readonly Func<IEnumerable<IGuildsTrophyFeature>> _features;

    public GuildsTrophyMomentUIManager(
        GuildsManager guilds,
        GuildsLeaderboardManager boards,
        GuildsLeaderboardUIManager leagues,
        GuildsTrophyManager trophies,
        DialogManager dialogs,
        Func<ISoundSystem?> sounds,
        RemoteStorageManager remoteStorage,
        Func<IEnumerable<IGuildsTrophyFeature>> features
    )
    {
        (_guilds, _boards, _leagues, _trophies) = (guilds, boards, leagues, trophies);
        (_dialogs, _sounds, _features) = (dialogs, sounds, features);
        _remote = remoteStorage.Facade<RemoteStorageModel.GuildsTrophy>();
        Own(new DataFlowAction(Prepare, invokeNow: false, guilds.HasValidCurrentGuildObservable, boards.IsEnabled));
        Init(guilds, boards, leagues, trophies, dialogs, remoteStorage);
    }

    public int PostMovePlace => 60;

    /// <summary>How often a trophy counts now.</summary>
    public int CurrentMultiplier => _trophies.CurrentMultiplier;

    private bool IsTrophyMomentsEnabled => _boards.IsEnabled.Value && _guilds.HasValidCurrentGuild;

    /// <summary>A banner tells of them: nothing stands between the player's move and the next.</summary>
    public IEnumerator? ShowAfterMove(GameboardViewModel board)
    {
        if (
            !IsTrophyMomentsEnabled
            || board.Simulation is not { Game: GameModel { GameType: GameType.Classic or GameType.VadevIdeve } } game
            || FindThresholds(game) is not [.., var highest] pages
        )
            return null;
        new StandardInlineNotificationConfig
        {
            TitleLocKey = "guilds_trophy_source_any",
            MessageLocKey = "guilds_trophy_banner",
            MessageReplacements = new Dictionary<string, object?>
            {
                ["source"] = highest.Source,
                ["count"] = SumOf(pages),
            },
            Icon = AssetRef.Of("pictures/clubs/trophy"),
            Rank = BannerRank.Won,
        }.Show();
        MarkSeen(pages);
        return null;
    }

    /// <summary>The result has told of them.</summary>
    public void OnEvent(EndOfGameShownEvent eventData) => MarkSeen(FindTrophiesAtEnd(eventData.Simulation));

    /// <summary>They have been shown among other prizes, and the player needn't be told of them in the club.</summary>
    public void MarkSeen(int trophies)
    {
        // He may be faster than the news of his club.
        if (trophies > 0 && _guilds.IsInGuild)
            MarkSeenAsync(trophies * _trophies.CurrentMultiplier).DoNotAwait(Log<GuildsTrophyMomentUIManager>.Instance);
    }

    /// <summary>What the end of a game brings to the player's club, for one reason after the other.</summary>
    public IReadOnlyList<GuildsTrophySource.Row> DescribeTrophiesAtEnd(GameSimulation simulation) =>
        [
            .. FindTrophiesAtEnd(simulation)
                .Select(page => new GuildsTrophySource.Row(page.Source, page.Trophies * _trophies.CurrentMultiplier)),
        ];

    private IReadOnlyList<TrophyWalletHudData.Page> FindTrophiesAtEnd(GameSimulation simulation)
    {
        if (!IsTrophyMomentsEnabled || simulation.Game is not GameModel game)
            return [];
        if (game.GameData.SoloChallengeExtraData?.GoalAbsoluteIndex is { } opponent)
            return
                simulation.GameOverReason == GameOverReason.Win
                && _boards.TrophySources.SoloChallengeGameDefeatBot?.BotIndex?.Find(bot => bot.Index == opponent)
                    is { Trophies: > 0 } beaten
                ? [new(LocMain.Text("guilds_trophy_source_bot_defeat"), beaten.Trophies)]
                : [];
        if (
            game.GameType is not (GameType.Classic or GameType.VadevIdeve)
            || game.Moves.Count(static move => move is { IsWord: true }) < MinMovesForEOGTrophyMoment
            || _boards.TrophySources.ClassicGameEndOfGame is not { } trophies
        )
            return [];
        var isWon =
            simulation.GameOverReason
            is GameOverReason.Win
                or GameOverReason.TheyResigned
                or GameOverReason.TheyTimedOut;
        return
        [
            new(LocMain.Text("guilds_trophy_source_classic_end_of_game_complete"), trophies.CompletedTrophies),
            .. isWon
                ? [new(LocMain.Text("guilds_trophy_source_classic_end_of_game_won"), trophies.WinTrophies)]
                : Array.Empty<TrophyWalletHudData.Page>(),
        ];
    }

    /// <summary>For features that know what they have won. Ends when all has landed.</summary>
    /// <param name="before">What the player looks at first; says whether he is still there.</param>
    public Task ShowTrophyMomentAsync(TrophySourcesType trophySource, int trophies, Task<bool>? before = null) =>
        trophies > 0 && IsTrophyMomentsEnabled
            ? ShowAsync(new(trophySource, [new(LocMain.Text(KeyOf(trophySource)), trophies)]), before)
            : before ?? Task.CompletedTask;

    /// <summary>
    /// For the steps that a ladder's stars have reached since the player looked at them. What he reaches without a club
    /// brings nothing, also later.
    /// </summary>
    public Task ShowCumulativeMasteryStarsTrophyMomentIfNeededAsync(int stars)
    {
        var steps = TakeMasterySteps(stars);
        return steps.Count > 0 && IsTrophyMomentsEnabled
            ? ShowAsync(
                new(
                    TrophySourcesType.TrophySourceSoloChallengeGameCumulativeMasteryStars,
                    [
                        .. steps.Select(static step => new TrophyWalletHudData.Page(
                            LocMain.Text("guilds_trophy_source_mastery_stars", step.Threshold),
                            step.Trophies
                        )),
                    ]
                )
            )
            : Task.CompletedTask;
    }

    /// <summary>The club has told of all trophies together, also of those for the ladder's stars.</summary>
    public void UpdateCurrentMasteryTrophyProgressIndex()
    {
        if (_features().Max(static feature => feature.MasteryStars) is { } stars)
            TakeMasterySteps(stars);
    }

    protected override void InitializeInternal() => Events.Add<EndOfGameShownEvent>(this);

    /// <summary>The first trophies fly as smoothly as all others.</summary>
    private void Prepare()
    {
        if (!IsTrophyMomentsEnabled)
            return;
        _dialogs.PreloadDialog<TrophyWalletHudViewModel>();
        _sounds()?.Preload(TrophyWalletHudViewModel.Sound);
    }

    /// <returns>The steps of which the player hasn't been told. Now he has.</returns>
    private List<GuildsLeaderboardTrophyThresholdData> TakeMasterySteps(int stars)
    {
        if (_boards.TrophySources.SoloChallengeGameCumulativeMasteryStars?.Thresholds is not { Count: > 0 } steps)
            return [];
        var progress = _remote.Model.SoloChallengeMasteryTrophyProgressIndex;
        var (seen, reached) = ((int)progress.Value, steps.Count(step => step.Threshold <= stars));
        progress.Value = reached;
        return [.. steps.Take(seen..reached)];
    }

    private static string KeyOf(TrophySourcesType source) =>
        source switch
        {
            TrophySourcesType.TrophySourceDailyPuzzle => "guilds_trophy_source_daily_puzzle_complete",
            TrophySourcesType.TrophySourceOneWord => "guilds_trophy_source_one_word",
            TrophySourcesType.TrophySourceWatchToEarn => "guilds_trophy_source_watch_to_earn",
            _ => "guilds_trophy_source_any",
        };

    /// <summary>The steps that the last move has reached.</summary>
    private TrophyWalletHudData.Page[] FindThresholds(GameSimulation simulation)
    {
        var after = simulation.LocalPlayerScore;
        // The opponent may have answered already.
        var last = simulation.MoveHistories.LastOrDefault(move =>
            move.PlayerIndex == simulation.LocalPlayerIndex && !MoveUtils.IsPartialMove(move.MoveType)
        );
        var before = after - (last?.Score ?? 0);
        return
        [
            .. (_boards.TrophySources.ClassicGameCumulativeScore?.Thresholds ?? [])
                .Where(step => before < step.Threshold && step.Threshold <= after)
                .Select(static step => new TrophyWalletHudData.Page(
                    LocMain.Text("guilds_trophy_source_classic_game_cumulative_score", step.Threshold),
                    step.Trophies
                )),
        ];
    }

    private async Task ShowAsync(TrophyWalletHudData moment, Task<bool>? before = null)
    {
        MarkCounted(SumOf(moment.Pages));
        // They fly to what the club has with them.
        var known = Task.WhenAny(_boards.FetchAsync(), TaskUtil.Delay(Patience));
        if (before is not null && !await before)
        {
            MarkCounted(-SumOf(moment.Pages));
            return;
        }
        await known;
        if (!IsTrophyMomentsEnabled)
            return;
        // What explains the first ones shows them too.
        if (_leagues.ShouldShowLeaderboardTrophyMomentFtue)
            await _dialogs.ShowUntilRead(() =>
                _dialogs.SpawnDialogWithData<GuildsTrophyMomentFtueViewModel>(SumOf(moment.Pages))
            );
        else
            await _dialogs.SpawnDialogWithData<TrophyWalletHudViewModel>(moment).UntilClosed();
    }

    private void MarkSeen(IEnumerable<TrophyWalletHudData.Page> pages) =>
        MarkSeen(pages.Sum(static page => page.Trophies));

    private Task MarkSeenAsync(int won)
    {
        MarkCounted(won);
        return _boards.FetchAsync();
    }

    /// <summary>The back end may count them only a moment later.</summary>
    private void MarkCounted(int won) =>
        _boards.SetCurrentMemberLastSeenGuildLeaderboardScore(_boards.CurrentMemberLastSeenGuildLeaderboardScore + won);

    private int SumOf(IEnumerable<TrophyWalletHudData.Page> pages) =>
        pages.Sum(static page => page.Trophies) * _trophies.CurrentMultiplier;
}
