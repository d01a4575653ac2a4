using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// A gift a day for whoever comes, and one more for five of them. A week begins when the player first looks at it; what
/// he leaves is gone with its day.
/// </summary>
internal sealed class LoginWeeks : IBackendFeature
{
    private const string Coins = "login_gift_coins";
    private const string CoinsAndTrophies = "login_gift_club";
    private const string Bonus = "mystery_box_login_week";
    private const int BonusAfter = 5;

    private static readonly string[] Gifts =
    [
        Coins,
        CoinsAndTrophies,
        "login_gift_swap",
        Coins,
        CoinsAndTrophies,
        Coins,
        "login_gift_radar",
    ];

    public IReadOnlyList<string> Schema =>
        [
            """
                create table login_weeks (player integer primary key, start integer not null) without rowid;
                create table login_gifts (
                    player integer not null,
                    day integer not null,
                    answer blob not null,
                    primary key (player, day)
                ) without rowid;
                """,
        ];

    public void Map(Routes routes)
    {
        routes.Hqx.Get("daily_login_calendar_rewards", static call => Reply.With(Show(call)));
        routes.Hqx.Put("daily_login_calendar_rewards/start_weekly_timer", Begin);
        routes.Hqx.Post("daily_login_calendar_rewards", static call => Reply.With(Claim(call)));
    }

    public void Forget(Call call, HqxId player)
    {
        call.Data.Run($"delete from login_weeks where player = {player.Value}");
        call.Data.Run($"delete from login_gifts where player = {player.Value}");
    }

    private static DailyLoginBonusV2FetchResponse Show(Call call)
    {
        var start = WeekOf(call);
        var today = start is { } begun ? DaysBetween(begun, GameDay.Of(call.Now)) : 0;
        var taken = start is { } first ? TakenSince(call, first) : [];
        var untilTomorrow = GameDay.Of(call.Now).AddDays(1) - call.Now;
        return new DailyLoginBonusV2FetchResponse
        {
            Index = today,
            SecondsUntilNextReward = start == null ? -1 : Math.Max(1, (int)Math.Ceiling(untilTomorrow.TotalSeconds)),
            CurrentCalendarState =
            [
                .. Gifts.Select(
                    (gift, day) =>
                        Describe<DailyLoginV2CalendarReward>(
                            call,
                            gift,
                            taken.Contains(day) ? ClaimStatus.Claimed
                                : day <= today ? ClaimStatus.Unclaimed
                                : ClaimStatus.Upcoming
                        )
                ),
            ],
            CalendarV2BonusReward = DescribeBonus(call, taken.Count),
        };
    }

    private static DailyLoginCalendarV2BonusReward DescribeBonus(Call call, int taken)
    {
        var bonus = Describe<DailyLoginCalendarV2BonusReward>(
            call,
            Bonus,
            taken >= BonusAfter ? ClaimStatus.Claimed : ClaimStatus.Upcoming
        );
        bonus.Threshold = BonusAfter;
        return bonus;
    }

    private static T Describe<T>(Call call, string gift, ClaimStatus status)
        where T : DailyLoginV2CalendarReward, new()
    {
        var package = call.Feature<Packages>().Find(call, gift)!.Package;
        var line = package.PackageProducts![0];
        return new T
        {
            Type = line.ProductType.Value.GetEnumStringValue(),
            Identifier = line.ProductIdentifier,
            Amount = line.Quantity,
            Status = status.WrapStringEnum(),
            ThumbnailImage = package.ThumbnailImage,
            RollPreview = line.RollPreview,
        };
    }

    private static Reply Begin(Call call)
    {
        if (WeekOf(call) == null)
            call.Data.Run(
                $"insert or replace into login_weeks values ({call.Player.Value}, {GameDay.Of(call.Now).ToUnixTimeSeconds()})"
            );
        return Reply.Done;
    }

    /// <summary>Who asks again is told again what he got: his first answer may be lost.</summary>
    private static DailyLoginBonusV2ClaimResponse Claim(Call call)
    {
        Begin(call);
        var today = GameDay.Of(call.Now);
        if (FindGift(call, call.Player, today) is { } given)
            return given;
        var start = WeekOf(call)!.Value;
        if (TakenSince(call, start).Count + 1 == Gifts.Length)
            Badges.Award(call, call.Player, Badges.LoginWeek);
        var answer = new DailyLoginBonusV2ClaimResponse
        {
            GrantedDailyReward = Give(call, Gifts[DaysBetween(start, today)], today),
            GrantedBonusReward = TakenSince(call, start).Count + 1 == BonusAfter ? Give(call, Bonus, today) : null,
        };
        call.Data.Run(
            $"insert into login_gifts values ({call.Player.Value}, {today.ToUnixTimeSeconds()}, {BackendJson.Write(answer)})"
        );
        return answer;
    }

    private static DailyLoginBonusV2ClaimResponse? FindGift(Call call, HqxId player, DateTimeOffset day) =>
        call
            .Data.All(
                $"select answer from login_gifts where player = {player.Value} and day = {day.ToUnixTimeSeconds()}",
                static row => BackendJson.Read<DailyLoginBonusV2ClaimResponse>((byte[])row[0])
            )
            .SingleOrDefault();

    private static string SourceOf(string gift, DateTimeOffset day) => $"{gift} {day.ToUnixTimeSeconds()}";

    private static DailyLoginBonusV2GrantedReward Give(Call call, string gift, DateTimeOffset day)
    {
        var granted = call.Feature<Wallet>().Give(call, call.Player, gift, SourceOf(gift, day));
        return new DailyLoginBonusV2GrantedReward { RewardPackage = gift, CoinProducts = [.. granted.Products] };
    }

    /// <returns>When the player's week began; none when there is none, or it is over.</returns>
    private static DateTimeOffset? WeekOf(Call call) =>
        call.Data.Number($"select start from login_weeks where player = {call.Player.Value}") is { } unix
        && DateTimeOffset.FromUnixTimeSeconds(unix) is var start
        && DaysBetween(start, GameDay.Of(call.Now)) is >= 0 and < 7
            ? start
            : null;

    private static HashSet<int> TakenSince(Call call, DateTimeOffset start) =>
        [
            .. call.Data.All(
                $"select day from login_gifts where player = {call.Player.Value} and day >= {start.ToUnixTimeSeconds()}",
                row => DaysBetween(start, DateTimeOffset.FromUnixTimeSeconds(row.GetInt64(0)))
            ),
        ];

    private static int DaysBetween(DateTimeOffset start, DateTimeOffset day) => (int)(day - start).TotalDays;
}
