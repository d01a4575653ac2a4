using System.Globalization;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// New goals for each day and week. How far a player has got isn't counted but asked of what he has done since they began,
/// so nothing counts twice or gets lost.
/// </summary>
internal sealed class PersonalGoals : IBackendFeature
{
    private const string CollectTask = "goals.collect";

    private readonly GoalSpan[] _spans;
    private GoalCalendar? _calendar;

    public PersonalGoals()
    {
        var (day, week) = (TimeSpan.FromDays(1), TimeSpan.FromDays(7));
        _spans =
        [
            new GoalSpan(
                ChallengeType.PersonalDailyGoal,
                day,
                day,
                GameDay.Of,
                FromRows("GoalsOfDay", day),
                Badges.DayOfGoals,
                GoalStreaks.Describe
            ),
            new GoalSpan(
                ChallengeType.PersonalPremiumDailyGoal,
                day,
                day,
                GameDay.Of,
                FromRows("GoldGoalsOfDay", day),
                badge: null
            ),
            new GoalSpan(
                ChallengeType.PersonalWeeklyChallenge,
                week,
                week,
                GameDay.WeekOf,
                FromRows("GoalsOfWeek", week),
                Badges.WeekOfGoals
            ),
            new GoalSpan(
                ChallengeType.PersonalExtendedWeeklyChallenge,
                week,
                week,
                GameDay.WeekOf,
                FromRows("MoreGoalsOfWeek", week),
                badge: null
            ),
            new GoalSpan(
                ChallengeType.PersonalSoloChallenge,
                week,
                week,
                GameDay.WeekOf,
                FromRows("SoloGoalsOfWeek", week),
                badge: null
            ),
            new GoalSpan(
                ChallengeType.PersonalWeekendChallenge,
                2 * day,
                week,
                static time => GameDay.WeekOf(time).AddDays(5),
                FromRows("GoalsOfWeekend", week),
                badge: null
            ),
            new GoalSpan(
                ChallengeType.PersonalSeasonalChallenge,
                Seasons.Length,
                Seasons.Length,
                Seasons.StartOf,
                FromRows("GoalsOfSeason", Seasons.Length),
                badge: null,
                static (call, _, challenge) =>
                    challenge.ChallengeConfigData = call.Options.Content.Settings.GetValueOrDefault(
                        "TitleOfSeasonGoals"
                    )
            ),
        ];
    }

    public void Map(Routes routes)
    {
        routes.ChallengeKinds.AddRange(_spans);
        routes.On<MoveStored>((call, news) => Progress(call, news.Player));
        routes.On<SoloGameCounted>((call, news) => Progress(call, news.Player, news.Time));
        // Members may have other goals.
        routes.On<ClubJoined>((call, news) => Progress(call, news.Player));
        routes.On<ClubLeft>((call, news) => Progress(call, news.Player));
        routes.On<TrophiesWon>((call, news) => Progress(call, news.Player, news.Time));
        // Whoever has asked for the game may not begin it. Solo games count for no goal until they are played.
        routes.On<GameCreated>(
            (call, news) =>
            {
                if (news.Game.Kind.IsClassic)
                    Progress(call, call.Player);
            }
        );
        routes.On<DailyWordPlayed>((call, news) => Progress(call, news.Player, news.Day));
        routes.On<PuzzleSolved>((call, news) => Progress(call, news.Player, news.Time));
        routes.On<ItemClaimed>(
            (call, news) =>
            {
                if (IsGoalOfDay(news))
                    Progress(call, news.Player, news.Time);
            }
        );
        routes.On<InventoryChanged>(
            (call, news) =>
            {
                if (news.Count < 0 && Wallet.IsHelper(call, news.Product))
                    Progress(call, news.Player);
            }
        );
        routes.Due(CollectTask, Collect);
    }

    /// <summary>Nobody is asked for what shows nowhere.</summary>
    public static bool AreOn(Call call) =>
        call.Options.Content.VariableOf("lxo3_personal_goal_list", "enabled") == "true";

    public static string PackageOf(int keys) => $"goal_keys_{keys}";

    /// <summary>Whether the goal's keys wait for the player, or are his.</summary>
    public static bool IsReached(Call call, HqxId player, int challenge, int goal) =>
        call.Feature<Wallet>().HasClaimable(call, player, SourceOf(challenge, goal));

    /// <summary>What is collected for the player after the day's end still counts for that day.</summary>
    public static bool IsGoalOfDay(ItemClaimed news) =>
        news.Data is { ClaimType.Value: ClaimType.PersonalGoals, GrantedFromChallengeId: { } challenge }
        && ChallengeKind.Read(challenge) is (ChallengeType.PersonalDailyGoal, var day)
        && GameDay.Of(news.Time) == day;

    /// <summary>The day's goals as they stand now.</summary>
    public ChallengeResponse? OfToday(Call call, HqxId player) => _spans[0].Current(call, player);

    private Func<Call, DateTimeOffset, IReadOnlyList<Goal>> FromRows(string rows, TimeSpan rhythm) =>
        (call, start) => (_calendar ??= new GoalCalendar(call.Options.Content)).Find(rows, start, rhythm);

    /// <summary>The player has done something that may count, or may have more of it count from now on.</summary>
    /// <param name="time">To which it belongs, if that isn't now.</param>
    public void Progress(Call call, HqxId player, DateTimeOffset? time = null)
    {
        var at = time ?? call.Now;
        if (Partners.Has(player))
            return;
        foreach (var span in _spans)
            if (span.Find(call, player, at, at).FirstOrDefault() is { } challenge)
            {
                // Whoever buys the gold pass has its goals of the day, also what he has done for them before.
                var isOpen =
                    span.Type != ChallengeType.PersonalPremiumDailyGoal
                    || SeasonPrizes.HasPass(call, player, Seasons.StartOf(at));
                var reached = challenge
                    .Progress!.Where(goal => isOpen && Promise(call, player, challenge, goal))
                    .ToList();
                var isOver = reached.Count > 0 && challenge.Progress!.TrueForAll(goal => goal.Completed);
                if (isOver && span.Badge is { } badge)
                    Badges.Award(call, player, badge);
                call.Feature<Challenges>().TellProgress(call, player, challenge, reached, isOver);
            }
    }

    /// <returns>Whether the goal was reached just now. Its keys wait from now on.</returns>
    private static bool Promise(Call call, HqxId player, ChallengeResponse challenge, ChallengeProgress goal)
    {
        if (!goal.Completed || IsReached(call, player, challenge.Id, goal.Index))
            return false;
        var wallet = call.Feature<Wallet>();
        var end = DateTimeOffset.FromUnixTimeSeconds(challenge.EndedAtTimestamp);
        var id = wallet.AddClaimable(
            call,
            player,
            PackageOf(goal.Rewards!.PersonalPoints ?? 0),
            SourceOf(challenge.Id, goal.Index),
            new ClaimableInventoryItemData
            {
                ClaimType = new(ClaimType.PersonalGoals),
                GrantedFromChallengeId = challenge.Id,
                GrantedFromGoalIndex = goal.Index,
                GoalDeadline = end.ToString("yyyy-MM-ddTHH:mm:ssZ", CultureInfo.InvariantCulture),
            }
        );
        call.Later(end, CollectTask, new { player = player.Value, id });
        return true;
    }

    private static string SourceOf(int challenge, int goal) => $"challenge {challenge} goal {goal}";

    /// <summary>Keys that were earned aren't lost, though the goal has left the list.</summary>
    private static void Collect(Call call)
    {
        var data = call.Question.ReadObject();
        call.Feature<Wallet>().Claim(call, new HqxId((long)data["player"]!), (long)data["id"]!);
    }
}
