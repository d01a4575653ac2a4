using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// A gift a day for whoever comes, and one more for five of them. A week begins when the player first looks at it; what
/// he leaves is gone with its day. What he took without a connection still counts.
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
            // Which gifts a player has seen, and when the week of each began.
            """
                create table login_offers (
                    player integer not null references players on delete cascade,
                    day integer not null,
                    start integer not null,
                    primary key (player, day)
                ) without rowid;
                """,
        ];

    public void Map(Routes routes)
    {
        routes.Hqx.Get("daily_login_calendar_rewards", static call => Reply.With(Show(call)));
        routes.Hqx.Put("daily_login_calendar_rewards/start_weekly_timer", Begin);
        routes.Hqx.Post("daily_login_calendar_rewards", Claim);
    }

    public void Forget(Call call, HqxId player)
    {
        call.Data.Run($"delete from login_weeks where player = {player.Value}");
        call.Data.Run($"delete from login_gifts where player = {player.Value}");
    }

    private static DailyLoginBonusV2FetchResponse Show(Call call)
    {
        var day = GameDay.Of(call.Now);
        var start = WeekOf(call, day);
        call.Data.Run(
            $"""
            insert or ignore into login_offers
                values ({call.Player.Value}, {day.ToUnixTimeSeconds()}, {(start ?? day).ToUnixTimeSeconds()})
            """
        );
        var today = start is { } begun ? DaysBetween(begun, day) : 0;
        var taken = start is { } first ? TakenSince(call, first) : [];
        var untilTomorrow = day.AddDays(1) - call.Now;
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
            RollPreview = line.RollPreview ?? (package.PackageProducts.Count > 1 ? ListAll(package) : null),
        };
    }

    /// <summary>A single line tells only of coins.</summary>
    private static List<PreviewItem> ListAll(PackageResponse package) =>
        [
            .. package.PackageProducts!.Select(static line => new PreviewItem
            {
                Name = new(
                    line.ProductType.Value == CoinProductType.GuildTrophy
                        ? PreviewItemType.ClubTrophy
                        : PreviewItemType.Coin
                ),
                Min = line.Quantity,
                Max = line.Quantity,
            }),
        ];

    private static Reply Begin(Call call)
    {
        var today = GameDay.Of(call.Now);
        if (WeekOf(call, today) == null)
            call.Data.Run(
                $"insert or replace into login_weeks values ({call.Player.Value}, {today.ToUnixTimeSeconds()})"
            );
        return Reply.Done;
    }

    /// <summary>Who asks again is told again what he got: his first answer may be lost.</summary>
    private static Reply Claim(Call call)
    {
        var today = GameDay.Of(call.Now);
        var day =
            call.Question.Read<Tap>().Time is >= 0 and var time && time < today.ToUnixTimeSeconds()
                ? GameDay.Of(DateTimeOffset.FromUnixTimeSeconds(time))
                : today;
        if (FindGift(call, call.Player, day) is { } given)
            return Reply.With(given);
        if (day == today)
        {
            Begin(call);
            return Reply.With(Give(call, WeekOf(call, today)!.Value, today));
        }
        if (FindOffer(call, day) is not { } start || !InTime.Counts(call, day.ToUnixTimeSeconds(), day.AddDays(1)))
            return Reply.Refuse(422, "its day is over");
        // It may have begun with this gift, and the next one may have begun since.
        call.Data.Run(
            $"""
            insert into login_weeks values ({call.Player.Value}, {start.ToUnixTimeSeconds()})
                on conflict (player) do update set start = max(start, excluded.start)
            """
        );
        return Reply.With(Give(call, start, day));
    }

    private static DailyLoginBonusV2ClaimResponse Give(Call call, DateTimeOffset start, DateTimeOffset day)
    {
        var taken = TakenSince(call, start).Count + 1;
        if (taken == Gifts.Length)
            Badges.Award(call, call.Player, Badges.LoginWeek);
        var answer = new DailyLoginBonusV2ClaimResponse
        {
            GrantedDailyReward = Give(call, Gifts[DaysBetween(start, day)], day),
            GrantedBonusReward = taken == BonusAfter ? Give(call, Bonus, day) : null,
        };
        // One that was taken without a connection may belong to another week than it did when he saw it.
        call.Data.Run(
            $"""
            insert or replace into login_offers
                values ({call.Player.Value}, {day.ToUnixTimeSeconds()}, {start.ToUnixTimeSeconds()})
            """
        );
        call.Data.Run(
            $"insert into login_gifts values ({call.Player.Value}, {day.ToUnixTimeSeconds()}, {BackendJson.Write(answer)})"
        );
        call.TellElsewhere(HubletChangedElsewhereResponse.LoginWeek);
        return answer;
    }

    /// <returns>When the week of a gift began that the player has seen on its day.</returns>
    private static DateTimeOffset? FindOffer(Call call, DateTimeOffset day) =>
        call.Data.Number(
            $"select start from login_offers where player = {call.Player.Value} and day = {day.ToUnixTimeSeconds()}"
        )
            is { } unix
            ? DateTimeOffset.FromUnixTimeSeconds(unix)
            : null;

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

    /// <summary>
    /// A look while the machine's clock was wrong may have begun another week since. The gifts still tell of the right one.
    /// </summary>
    /// <returns>When the player's week began; none when there is none, or it is over.</returns>
    private static DateTimeOffset? WeekOf(Call call, DateTimeOffset today) =>
        call.Data.Number(
            $"""
            select max(start) from (
                select start from login_weeks where player = {call.Player.Value}
                union select start from login_gifts join login_offers using (player, day) where player = {call.Player.Value}
            )
            where start between {today.AddDays(-6).ToUnixTimeSeconds()} and {today.ToUnixTimeSeconds()}
            """
        )
            is { } unix
            ? DateTimeOffset.FromUnixTimeSeconds(unix)
            : null;

    /// <summary>Those of this week alone: weeks that were taken without a connection may overlap.</summary>
    private static HashSet<int> TakenSince(Call call, DateTimeOffset start) =>
        [
            .. call.Data.All(
                $"""
                select day from login_gifts left join login_offers using (player, day)
                where player = {call.Player.Value} and ifnull(start, {start.ToUnixTimeSeconds()}) = {start.ToUnixTimeSeconds()}
                    and day >= {start.ToUnixTimeSeconds()} and day < {start.AddDays(7).ToUnixTimeSeconds()}
                """,
                row => DaysBetween(start, DateTimeOffset.FromUnixTimeSeconds(row.GetInt64(0)))
            ),
        ];

    private static int DaysBetween(DateTimeOffset start, DateTimeOffset day) => (int)(day - start).TotalDays;

    /// <param name="Time">When the player took the gift, in seconds of Unix time.</param>
    private sealed record Tap(long? Time);
}
