using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.People;

namespace Lexaloo.Tests;

internal sealed partial record Belonging
{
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

    /// <summary>For who has come on most of its days.</summary>
    public static readonly Belonging WeeksGifts = new(
        "gifts for a week",
        static root => root.DailyLoginBonusManagerV2.IsBonusClaimed ? 1 : 0,
        static (call, player) =>
            call.Data.Number(
                $"select count(*) from gifts where player = {player.Value} and source like 'mystery_box_login_week %'"
            ) ?? 0
    );

    public static readonly Belonging DailyGifts = new(
        "daily gifts",
        static root => root.DailyLoginBonusManagerV2.NumberOfDaysClaimed,
        static (call, player) =>
            call.Data.Number($"select count(*) from gifts where player = {player.Value} and package like 'login_gift%'")
            ?? 0
    );
}
