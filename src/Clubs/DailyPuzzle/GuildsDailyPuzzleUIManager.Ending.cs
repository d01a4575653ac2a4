using Lexaloo.Common.Time;
using Lexaloo.Store;

namespace Lexaloo.Clubs;

// What a player sees when a puzzle is over, one thing after the other.
public sealed partial class GuildsDailyPuzzleUIManager
{
    /// <summary>The puzzle whose end is told.</summary>
    private GuildsDailyPuzzleGameModel? _ended;

    private Task _ending = Task.CompletedTask;

    /// <summary>How often each trophy of the last puzzle has counted.</summary>
    private (long Puzzle, int Factor) _counted;

    /// <summary>The player has shared his result, and sees it there.</summary>
    private bool _goesToTalk;

    /// <summary>Today's puzzle tells what it has brought by itself, but not what the days in a row have.</summary>
    private Task ShowLatePrizes(PuzzleRow row, GuildsDailyPuzzleGameDataResponse told)
    {
        MultipleRewardsData?[] prizes =
        [
            row.EndsAt > TimeUtils.ServerUnix() ? null : told.Data?.Rewards,
            told.StreakData?.WeeklyStreakRewards,
            told.StreakData?.LongTermStreakRewards,
        ];
        return _shows.ShowArrival([.. prizes.SelectMany(static prize => prize?.PackageProducts ?? [])]);
    }

    /// <summary>Offers another row, or tells how the puzzle went. There is one end, whoever asks for it.</summary>
    public Task HandleEogFlow(GuildsDailyPuzzleGameModel game)
    {
        if (_ending.IsCompleted)
            _ending = End(game);
        return _ending;
    }

    public DialogController? ShowResultDialog(GuildsDailyPuzzleGameModel game) =>
        _dialogs.SpawnDialogWithData<GuildsDailyPuzzleResultViewModel>(game);

    /// <summary>What today's stars have won for the player's club, which can buy that its trophies count more for a while.</summary>
    public int GetWonTrophies(GuildsDailyPuzzleGameModel game) =>
        _puzzle.HasPlayedForClub
            ? game.PrizeFor($"{game.StarsEarned}", EconomyManager.GuildsTrophy)
                * (_counted.Puzzle == game.EndsAt ? _counted.Factor : 1)
            : 0;

    /// <summary>Nothing more shows to a player who has gone elsewhere.</summary>
    public void LeaveEnd() => _ended = null;

    protected override void DoLogout() => (_ended, _goesToTalk, _counted) = (null, false, default);

    private async Task End(GuildsDailyPuzzleGameModel game)
    {
        _ended = game;
        _puzzle.EnsureCorrectGameState(game);
        var isOffered = _puzzle.ShouldOfferDesperateBuy && game == _puzzle.CurrentGame;
        if (isOffered && await BuysRow(game))
            return;
        if (game.State == GuildsDailyPuzzleGameState.Win)
            await CelebrateWin(game);
        // The result tells the word, and the offer has said that the rows are over.
        else if (!isOffered || !HasResult(game))
            await Show<GuildsDailyPuzzleEOGLoseResultsViewModel>(game, !HasResult(game));
        if (_guilds.IsInGuild)
            await ShowStreaks(game);
        if (HasResult(game))
            await Show<GuildsDailyPuzzleResultViewModel>(game);
        if (game.State == GuildsDailyPuzzleGameState.Win && _ended == game && _ads() is { } ads)
            await ads.ShowInterstitial(null, "ClubDailyPuzzle");
        if (_goesToTalk)
            GoToTalk();
    }

    /// <summary>Who was too late sees the next puzzle at once.</summary>
    private bool HasResult(GuildsDailyPuzzleGameModel game) =>
        game.EndsAt == _puzzle.CurrentGame.EndsAt && !_puzzle.HasPuzzleExpired;

    private void GoToTalk()
    {
        _goesToTalk = false;
        _navigation.NavigateTo(NavigationRoute.ClubsChat);
    }

    /// <returns>Whether the puzzle goes on.</returns>
    private async Task<bool> BuysRow(GuildsDailyPuzzleGameModel game)
    {
        await Show<GuildsDailyPuzzleEOGLoseResultsViewModel>(game, false);
        await Show<GuildsDailyPuzzleDesperateBuyDialogViewModel>(game);
        return _puzzle.CurrentGame is { IsComplete: false } now && now.EndsAt == game.EndsAt;
    }

    private async Task CelebrateWin(GuildsDailyPuzzleGameModel game)
    {
        _counted = (game.EndsAt, _trophies().CurrentMultiplier);
        var score = ShowScore(game);
        await (
            _guilds.IsInGuild
                ? _trophies()
                    .ShowTrophyMomentAsync(
                        TrophySourcesType.TrophySourceDailyPuzzle,
                        game.PrizeFor($"{game.StarsEarned}", EconomyManager.GuildsTrophy),
                        before: score
                    )
                : score
        );
    }

    /// <returns>Whether the player still looks on at its end.</returns>
    private async Task<bool> ShowScore(GuildsDailyPuzzleGameModel game)
    {
        await Show<GuildsDailyPuzzleEOGScoreResultsViewModel>(game);
        return _ended == game;
    }

    /// <summary>How long the player has kept it up, or that it has ended, and what it has brought.</summary>
    private async Task ShowStreaks(GuildsDailyPuzzleGameModel game)
    {
        if (game.State == GuildsDailyPuzzleGameState.Win || game.Streak > 0)
            await Show<GuildsDailyPuzzleStreakProgressViewModel>(game);
        // What he hasn't seen now comes with the next one.
        if (_ended != game)
            return;
        // Each waits until the one before has closed.
        await Task.WhenAll([.. _puzzle.TakeStreakRewards().Select(ShowGift)]);
    }

    internal Task ShowGift(PuzzleStreakGift gift)
    {
        GuildsDailyPuzzleTaxonomy.TrackStreakRewardsView(gift.Streak, gift.Days);
        return _shows.ShowRewards(
            gift.Contents.PackageProducts!,
            show: new RewardsShow
            {
                SummaryId =
                    gift.Streak == GuildsDailyPuzzleManager.WeeklyStreak
                        ? "guilds_daily_puzzle_weekly_streak_rewards"
                        : "guilds_daily_puzzle_long_term_streak_rewards",
                LocReplacements = new Dictionary<string, object?> { ["streak"] = gift.Days },
            }
        );
    }

    private Task Show<T>(GuildsDailyPuzzleGameModel game, params object?[] more)
        where T : DialogViewModelBase =>
        _ended == game ? _dialogs.SpawnDialogWithData<T>([game, .. more]).UntilClosed() : Task.CompletedTask;
}
