using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.People;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

/// <summary>Something that can be counted on both sides.</summary>
/// <param name="Shown">What the game shows of it.</param>
/// <param name="Had">What the back end has.</param>
internal sealed record Belonging(string Name, Func<ModelRoot, long> Shown, Func<Call, HqxId, long> Had)
{
    public static readonly Belonging Coins = new(
        "coins",
        static root => root.EconomyManager.CoinBalance,
        static (call, player) => call.Feature<Wallet>().Count(call, player, Wallet.Coins)
    );

    public static readonly Belonging ClubCoins = OfProduct("clubs_coin");

    public static readonly Belonging Swaps = OfProduct("tile_swap_plus");

    public static readonly Belonging Words = new(
        "words",
        static root =>
            root.GamesManager.AllGames.Sum(game =>
                game.Moves.Count(move => move is { IsPass: false } && move.UserId == root.UserManager.CurrentUserId)
            ),
        static (call, player) => call.Data.Number($"select count(*) from plays where player = {player.Value}") ?? 0
    );

    public static readonly Belonging Games = new(
        "games",
        static root => root.GamesManager.AllGames.Count,
        static (call, player) => call.Data.Number($"select count(*) from seats where player = {player.Value}") ?? 0
    );

    public static readonly Belonging EndedGames = new(
        "ended games",
        static root => root.GamesManager.AllGames.Count(static game => game.IsGameOver),
        static (call, player) =>
            call.Data.Number(
                $"select count(*) from games join seats on game = id where player = {player.Value} and is_over"
            ) ?? 0
    );

    /// <summary>What waits to be opened.</summary>
    public static readonly Belonging Boxes = new(
        "boxes",
        static root => root.EconomyManager.ClaimableItemMap.Count,
        static (call, player) =>
            call.Data.Number($"select count(*) from claimables where player = {player.Value} and not is_claimed") ?? 0
    );

    /// <summary>Of the weeks that are over. The player has seen what he won.</summary>
    public static readonly Belonging StandingsPrizes = new(
        "prizes of the standings",
        static root => root.LeaderboardsUIManager.Model.LastSeenPreviousLeaderboardId is null ? 0 : 1,
        static (call, player) =>
            call.Data.Number(
                $"select min(1, count(*)) from gifts where player = {player.Value} and source like 'prize %'"
            ) ?? 0
    );

    public static readonly Belonging Keys = new(
        "keys",
        static root =>
            root.RewardsPassManager.CurrentRewardsPassDooberChallenge is { } season
                ? season.LevelProgress
                    + season.RewardsPassChallengeRewards.Take(season.Level + 1).Sum(static level => level.PointsToLevel)
                : 0,
        static (call, player) =>
            call.Data.Number(
                $"select keys from season_keys where player = {player.Value} and season = {Seasons.StartOf(call.Now).ToUnixTimeSeconds()}"
            ) ?? 0
    );

    public static readonly Belonging GoldPass = new(
        "gold pass",
        static root => root.RewardsPassManager.HasVipForCurrentSeason ? 1 : 0,
        static (call, player) => SeasonPrizes.HasPass(call, player, Seasons.StartOf(call.Now)) ? 1 : 0
    );

    /// <summary>For a crossword. What comes too late for one is there for the next.</summary>
    public static readonly Belonging CrosswordHelp = new(
        "crossword help",
        static root =>
            root.CrosswordsManager.Model.HelpLeft.Count
            + (
                root.CrosswordsManager.Model.FilledCells.Exists(static cell =>
                    cell.State == CellLetterState.FilledByReveal
                )
                    ? 1
                    : 0
            ),
        CountPayments
    );

    /// <summary>Paid for, in a wheel or left for the next.</summary>
    public static readonly Belonging WheelHints = new(
        "wheel hints",
        static root =>
            root.WordWheelManager.Model.HintsLeft
            + root.WordWheelManager.Puzzles.Sum(static wheel => wheel.Moves?.Count ?? 0)
            - (root.WordWheelManager.HasSeen(WordWheelFlags.UsedHint) ? 1 : 0),
        CountPayments
    );

    public static readonly Belonging Wheels = new(
        "full wheels",
        static root => root.WordWheelManager.NumComplete,
        static (call, player) =>
            call.Data.Number($"select sum(is_complete) from word_wheels where player = {player.Value}") ?? 0
    );

    public static readonly Belonging DailyBoards = new(
        "daily boards",
        static root => root.DailyChallengeManager.BoardIndex,
        static (call, player) =>
            call.Data.Number($"select count(*) from daily_words where player = {player.Value}") ?? 0
    );

    public static readonly Belonging DailyGifts = new(
        "daily gifts",
        static root => root.DailyLoginBonusManagerV2.NumberOfDaysClaimed,
        static (call, player) =>
            call.Data.Number($"select count(*) from gifts where player = {player.Value} and package like 'login_gift%'")
            ?? 0
    );

    private static long CountPayments(Call call, HqxId player) =>
        call.Data.Number(
            $"select count(*) from ledger where player = {player.Value} and product = {Wallet.Coins} and count < 0"
        ) ?? 0;

    private static Belonging OfProduct(string product) =>
        new(
            product,
            root => root.EconomyManager.GetRemainingUses(product),
            (call, player) => call.Feature<Wallet>().Count(call, player, product)
        );
}
