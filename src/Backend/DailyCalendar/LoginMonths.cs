using System.Globalization;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.Backend;

/// <summary>A gift a day, one after the other. What isn't taken until the month ends is gone.</summary>
internal sealed class LoginMonths : IBackendFeature
{
    private const string Calendar = "28_days_82_payout";

    public IReadOnlyList<string> Schema =>
        [
            """
                create table login_months (
                    player integer primary key,
                    month integer not null,
                    day integer not null,
                    claimed integer not null
                ) without rowid;
                """,
        ];

    public void Map(Routes routes)
    {
        routes.Hqx.Put("users/grant_calendar_bonus", Claim);
        routes.On<PlayerDataShown>(static (call, news) => news.Data.DailyCalendar = Show(call));
    }

    public void Forget(Call call, HqxId player) =>
        call.Data.Run($"delete from login_months where player = {player.Value}");

    private static DailyLoginBonusV1UserDataResponse Show(Call call)
    {
        var (day, claimed) = Read(call);
        return new DailyLoginBonusV1UserDataResponse
        {
            CalendarId = IdOf(call.Now),
            CalendarProgress = day,
            LastClaimedTimestamp = claimed,
            NextClaimTimestamp = NextDayAfter(claimed),
        };
    }

    /// <summary>Whoever asks again for the last day is told again what he got: his first answer may be lost.</summary>
    private static Reply Claim(Call call)
    {
        var asked = call.Question.Read<Ask>();
        var gifts = call.Options.Content.Settings["LoginMonthGifts"].Split(' ');
        var (day, claimed) = Read(call);
        var isRepeated = asked.Day == day && claimed > 0;
        var isNext = asked.Day == day + 1 && call.Unix >= NextDayAfter(claimed) && asked.Day <= DaysOf(call.Now);
        if (asked.CalendarId != IdOf(call.Now) || !isRepeated && !isNext)
            return Reply.Refuse(412);
        var month = MonthOf(call.Now);
        if (isNext)
        {
            claimed = call.Unix;
            call.Data.Run(
                $"insert or replace into login_months values ({call.Player.Value}, {month}, {asked.Day}, {claimed})"
            );
        }
        var granted = call.Feature<Wallet>()
            .Give(call, call.Player, gifts[asked.Day - 1], $"login month {month} {asked.Day}");
        return Reply.With(
            new DailyLoginBonusV1ClaimResponse
            {
                NextClaimTimestamp = NextDayAfter(claimed),
                Data = new()
                {
                    CalendarId = asked.CalendarId,
                    Day = asked.Day,
                    CoinProductsGranted = [.. granted.Products],
                },
            }
        );
    }

    /// <returns>The last day that was taken this month, and when; nothing at its beginning.</returns>
    private static (int Day, long Claimed) Read(Call call) =>
        call
            .Data.All(
                $"select day, claimed from login_months where player = {call.Player.Value} and month = {MonthOf(call.Now)}",
                static row => (row.GetInt32(0), row.GetInt64(1))
            )
            .SingleOrDefault();

    private static long NextDayAfter(long time) =>
        time == 0 ? 0 : GameDay.Of(DateTimeOffset.FromUnixTimeSeconds(time)).AddDays(1).ToUnixTimeSeconds();

    private static int MonthOf(DateTimeOffset time) => time.UtcDateTime.Year * 12 + time.UtcDateTime.Month;

    private static int DaysOf(DateTimeOffset time) =>
        DateTime.DaysInMonth(time.UtcDateTime.Year, time.UtcDateTime.Month);

    private static string IdOf(DateTimeOffset time) =>
        $"{time.UtcDateTime.ToString("MMMM", CultureInfo.InvariantCulture).ToLowerInvariant()}_{Calendar}";

    private sealed record Ask([property: JsonProperty("calendar_id")] string CalendarId, int Day);
}
