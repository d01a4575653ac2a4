using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>What stars and streaks bring the members of clubs. Packages say how much.</summary>
internal static class PuzzlePrizes
{
    private const string JoinLater = "lxo3_guild_join_after_cdp_completion_reward";
    private const int MostStars = 3;

    private static readonly int[] OfWeek = [5, 7];
    private static readonly int[] OfStreak = [7, 14, 30, 50, 100];

    public static Dictionary<string, Dictionary<string, GuildsDailyPuzzleRewardCoinProductData>> Show(Call call) =>
        Enumerable
            .Range(1, MostStars)
            .Select(static stars => (Key: $"{stars}", Package: PackageFor(stars)))
            .Append((Key: "first_join_after_cdp_completion", Package: JoinLater))
            .ToDictionary(
                static prize => prize.Key,
                prize =>
                    call.Feature<Packages>()
                        .Find(call, prize.Package)!
                        .Package.PackageProducts!.ToDictionary(
                            static line => line.ProductIdentifier!,
                            static line => new GuildsDailyPuzzleRewardCoinProductData { Quantity = line.Quantity }
                        )
            );

    /// <summary>The same day brings the same once.</summary>
    public static MultipleRewardsData? GiveForStars(Call call, PlayedPuzzle puzzle) =>
        puzzle is { WasMember: true, Stars: > 0 } ? Give(call, PackageFor(puzzle.Stars), "", puzzle.Day) : null;

    /// <summary>Whoever has played before he came into a club brings something along, whichever way he came. Founders don't.</summary>
    public static void GiveForFirstClub(Call call, ClubJoined joined)
    {
        if (Partners.Has(joined.Player) || Packages.LastTime(call, joined.Player, JoinLater) is not null)
            return;
        if (Clubs.FindMember(call, joined.Club, joined.Player) is { IsFounder: true })
            Clubs.CloseGift(call, joined.Player, JoinLater);
        else if (PuzzleBook.FindLastFinished(call, joined.Player) is not null)
            call.Feature<Wallet>().Give(call, joined.Player, JoinLater, JoinLater);
    }

    public static GuildsDailyPuzzleUserStreakData ShowStreaks(Call call, DateTimeOffset today, bool gives)
    {
        var isMember = Clubs.FindOf(call, call.Player) is not null;
        var streak = PuzzleBook.StreakOf(call, call.Player, today, DateTimeOffset.UnixEpoch);
        var week = PuzzleBook.StreakOf(call, call.Player, today, GameDay.WeekOf(today));
        return new()
        {
            LongTermStreak = streak,
            WeeklyStreak = week,
            // Only who is in a club gets something for them.
            LongTermStreakMilestones = isMember
                ? [.. OfStreak.Where(days => days > streak).Select(days => (int?)days)]
                : [],
            WeeklyStreakMilestones = isMember ? [.. OfWeek] : [],
            WeeklyStreakRewards =
                gives && isMember && OfWeek.Contains(week)
                    ? GiveOnce(call, $"daily_puzzle_week_{week}", "week ", today, other =>
                        GameDay.WeekOf(other) == GameDay.WeekOf(today)
                    )
                    : null,
            LongTermStreakRewards =
                gives && isMember && OfStreak.Contains(streak)
                    ? GiveOnce(call, $"daily_puzzle_streak_{streak}", "streak ", today, other =>
                        (other - today).Duration() < TimeSpan.FromDays(streak)
                    )
                    : null,
        };
    }

    /// <summary>Puzzles that are solved late can bring a streak to the same length on several days.</summary>
    /// <param name="isSame">Whether a prize that another day has brought was for this streak.</param>
    private static MultipleRewardsData? GiveOnce(
        Call call,
        string package,
        string what,
        DateTimeOffset day,
        Predicate<DateTimeOffset> isSame
    )
    {
        var given = call.Data.All(
            $"""
            select source from gifts
            where player = {call.Player.Value} and package = {package} and source like {$"daily puzzle {what}%"}
            """,
            static row => GameDay.Of(DateOnly.ParseExact(row.GetString(0)[^8..], "yyyyMMdd"))
        );
        return given.Exists(other => other != day && isSame(other)) ? null : Give(call, package, what, day);
    }

    private static string PackageFor(int stars) => $"daily_puzzle_stars_{stars}";

    /// <param name="what">Of the day's prizes.</param>
    private static MultipleRewardsData Give(Call call, string package, string what, DateTimeOffset day) =>
        new()
        {
            PackageProducts =
            [
                .. call.Feature<Wallet>()
                    .Give(
                        call,
                        call.Player,
                        package,
                        $"daily puzzle {what}{day:yyyyMMdd}",
                        InTime.MomentOf(call, day.AddDays(1))
                    )
                    .Products,
            ],
        };
}
