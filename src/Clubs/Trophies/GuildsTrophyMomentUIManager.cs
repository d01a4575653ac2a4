using System.Collections;
using Lexaloo.Board;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Clubs;

/// <summary>Shows how trophies fly to the player's club when a move, a game or anything else has won some.</summary>
public sealed class GuildsTrophyMomentUIManager
    : InjectableBase,
        IPostMoveFeature,
        IEventSubscriber<EndOfGameShownEvent>
{
    /// <summary>Shorter games bring nothing at their end.</summary>
    private const int MinMovesForEOGTrophyMoment = 10;

    private readonly GuildsManager _guilds;
    private readonly GuildsLeaderboardManager _boards;
    private readonly GuildsLeaderboardUIManager _leagues;
    private readonly GuildsTrophyManager _trophies;
    private readonly DialogManager _dialogs;
    private readonly Func<ISoundSystem?> _sounds;
    private readonly DataFlowAction _clubFlow;
    private readonly EventSubscriptions _events = new();

    public GuildsTrophyMomentUIManager(
        GuildsManager guilds,
        GuildsLeaderboardManager boards,
        GuildsLeaderboardUIManager leagues,
        GuildsTrophyManager trophies,
        DialogManager dialogs,
        Func<ISoundSystem?> sounds
    )
    {
        (_guilds, _boards, _leagues, _trophies) = (guilds, boards, leagues, trophies);
        (_dialogs, _sounds) = (dialogs, sounds);
        _clubFlow = new DataFlowAction(
            Prepare,
            invokeNow: false,
            guilds.HasValidCurrentGuildObservable,
            boards.IsEnabled
        );
        _events.Add<EndOfGameShownEvent>(this);
        Init(guilds, boards, leagues, trophies, dialogs);
    }

    public int PostMovePlace => 60;

    private bool IsTrophyMomentsEnabled => _boards.IsEnabled.Value && _guilds.HasValidCurrentGuild;

    public IEnumerator? ShowAfterMove(GameboardViewModel board) =>
        IsTrophyMomentsEnabled
        && board.Simulation is { Game: GameModel { GameType: GameType.Classic or GameType.VadevIdeve } } simulation
        && FindThresholds(simulation) is { Length: > 0 } pages
            ? ShowAndWait(new(TrophySourcesType.TrophySourceClassicGameCumulativeScore, pages))
            : null;

    public void OnEvent(EndOfGameShownEvent eventData)
    {
        if (IsTrophyMomentsEnabled && FindEnd(eventData.Simulation) is { Pages.Count: > 0 } moment)
            ShowAsync(moment).DoNotAwait(Log<GuildsTrophyMomentUIManager>.Instance);
    }

    /// <summary>For features that know what they have won. Ends when all has landed.</summary>
    public Task ShowTrophyMomentAsync(TrophySourcesType trophySource, int trophies) =>
        trophies > 0 && IsTrophyMomentsEnabled
            ? ShowAsync(new(trophySource, [new(LocMain.Text(KeyOf(trophySource)), trophies)]))
            : Task.CompletedTask;

    protected override void Dispose(bool disposing)
    {
        _clubFlow.Dispose();
        _events.End();
        base.Dispose(disposing);
    }

    /// <summary>The first trophies fly as smoothly as all others.</summary>
    private void Prepare()
    {
        if (!IsTrophyMomentsEnabled)
            return;
        _dialogs.PreloadDialog<TrophyWalletHudViewModel>();
        _sounds()?.Preload(TrophyWalletHudViewModel.Sound);
    }

    private static string KeyOf(TrophySourcesType source) =>
        source switch
        {
            TrophySourcesType.TrophySourceDailyPuzzle => "guilds_trophy_source_daily_puzzle_complete",
            TrophySourcesType.TrophySourceOneWord => "guilds_trophy_source_one_word",
            TrophySourcesType.TrophySourceSoloChallengeGameDefeatBot => "guilds_trophy_source_bot_defeat",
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

    private TrophyWalletHudData? FindEnd(GameSimulation simulation)
    {
        if (simulation.Game is not GameModel game)
            return null;
        if (game.GameData.SoloChallengeExtraData?.GoalAbsoluteIndex is { } opponent)
            return simulation.GameOverReason == GameOverReason.Win
                ? new(
                    TrophySourcesType.TrophySourceSoloChallengeGameDefeatBot,
                    PagesOf(
                        (
                            KeyOf(TrophySourcesType.TrophySourceSoloChallengeGameDefeatBot),
                            _boards
                                .TrophySources.SoloChallengeGameDefeatBot?.BotIndex?.Find(bot => bot.Index == opponent)
                                ?.Trophies
                        )
                    )
                )
                : null;
        if (
            game.GameType is not (GameType.Classic or GameType.VadevIdeve)
            || game.Moves.Count < MinMovesForEOGTrophyMoment
            || _boards.TrophySources.ClassicGameEndOfGame is not { } trophies
        )
            return null;
        var isWon =
            simulation.GameOverReason
            is GameOverReason.Win
                or GameOverReason.TheyResigned
                or GameOverReason.TheyTimedOut;
        return new(
            TrophySourcesType.TrophySourceClassicEndOfGame,
            PagesOf(
                ("guilds_trophy_source_classic_end_of_game_complete", trophies.CompletedTrophies),
                ("guilds_trophy_source_classic_end_of_game_won", isWon ? trophies.WinTrophies : 0)
            )
        );
    }

    private static TrophyWalletHudData.Page[] PagesOf(params (string Key, int? Trophies)[] reasons) =>
        [
            .. reasons
                .Where(static reason => reason.Trophies > 0)
                .Select(static reason => new TrophyWalletHudData.Page(
                    LocMain.Text(reason.Key),
                    reason.Trophies!.Value
                )),
        ];

    private IEnumerator ShowAndWait(TrophyWalletHudData moment)
    {
        var shown = ShowAsync(moment);
        while (!shown.IsCompleted)
            yield return null;
    }

    private async Task ShowAsync(TrophyWalletHudData moment)
    {
        var won = moment.Pages.Sum(static page => page.Trophies) * _trophies.CurrentMultiplier;
        if (_dialogs.SpawnDialogWithData<TrophyWalletHudViewModel>(moment) is { } dialog)
            await dialog.WhenClosed;
        if (
            _leagues.ShouldShowLeaderboardTrophyMomentFtue
            && _dialogs.SpawnDialogWithData<GuildsTrophyMomentFtueViewModel>() is { } introduction
        )
            await introduction.WhenClosed;
        await _boards.FetchAsync();
        // He has seen them, and needn't be told of them in the club.
        _boards.SetCurrentMemberLastSeenGuildLeaderboardScore(
            Math.Min(
                (_boards.CurrentMemberLastSeenGuildLeaderboardScore.Value ?? 0) + won,
                _boards.CurrentMemberGuildLeaderboardScore
            )
        );
    }
}
