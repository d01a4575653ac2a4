using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>On how many days in a row a player has claimed one of the day's goals. Each seventh brings more keys.</summary>
internal sealed class GoalStreaks : IBackendFeature
{
    private const string Package = "goal_streak_keys";
    private const int DaysOfMilestone = 7;
    private const int Milestones = 4;

    private static readonly TimeSpan Day = TimeSpan.FromDays(1);

    public IReadOnlyList<string> Schema =>
        ["create table goal_streaks (player integer primary key, days integer not null, last integer not null)"];

    public void Map(Routes routes) => routes.On<ItemClaimed>(Continue);

    public void Forget(Call call, HqxId player) =>
        call.Data.Run($"delete from goal_streaks where player = {player.Value}");

    public static void Describe(Call call, HqxId player, ChallengeResponse challenge)
    {
        var (days, last) = Read(call, player, call.Now);
        challenge.DailyGoalStreaks = new PersonalDailyGoalsStreaksData
        {
            CurrentStreak = days,
            LastStreakTimestamp = last,
            Tuning = new PersonalDailyGoalsStreaksTuning
            {
                MilestoneLength = DaysOfMilestone,
                NumberOfMilestones = Milestones,
                KeysRewarded = call.Feature<Packages>()
                    .Find(call, Package)
                    ?.Package.PackageProducts?.Sum(line => line.Quantity)
                    ?? 0,
            },
        };
    }

    private static void Continue(Call call, ItemClaimed news)
    {
        if (!PersonalGoals.IsGoalOfDay(news))
            return;
        var (days, last) = Read(call, news.Player, news.Time);
        if (GameDay.Of(DateTimeOffset.FromUnixTimeSeconds(last)) == GameDay.Of(news.Time))
            return;
        days++;
        call.Data.Run(
            $"""
            insert into goal_streaks values ({news.Player.Value}, {days}, {news.Time.ToUnixTimeSeconds()})
            on conflict do update set days = excluded.days, last = excluded.last
            """
        );
        if (days == DaysOfMilestone)
            Badges.Award(call, news.Player, Badges.GoalStreak);
        if (days % DaysOfMilestone == 0)
            call.Feature<Wallet>()
                .Give(call, news.Player, Package, $"goal streak {news.Data.GrantedFromChallengeId}", earned: news.Time);
        if (call.Feature<PersonalGoals>().OfToday(call, news.Player) is { } today)
            call.Feature<Challenges>().TellProgress(call, news.Player, today, []);
    }

    /// <returns>The days as they count at a time, and the last of them. One that lies after it counts as then.</returns>
    private static (int Days, long Last) Read(Call call, HqxId player, DateTimeOffset time)
    {
        var (days, last) = call
            .Data.All($"select days, last from goal_streaks where player = {player.Value}", row =>
                (row.GetInt32(0), Math.Min(row.GetInt64(1), time.ToUnixTimeSeconds()))
            )
            .SingleOrDefault();
        return GameDay.Of(DateTimeOffset.FromUnixTimeSeconds(last)) >= GameDay.Of(time) - Day
            ? (days, last)
            : (0, last);
    }
}
