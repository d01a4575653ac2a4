using System.Globalization;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// What players do again and again, for years. So each achievement keeps its sum; a player who has none yet gets it from all
/// that he has played. The pages of a tier wait until he claims them.
/// </summary>
internal sealed class Achievements : IBackendFeature
{
    /// <summary>From here on a tier is so near that the player hears of it, in hundredths.</summary>
    private const int Near = 80;

    private IReadOnlyList<Achievement>? _all;

    public IReadOnlyList<string> Schema =>
        [
            """
                create table achievement_scores (
                    player integer not null,
                    achievement integer not null,
                    score integer not null,
                    primary key (player, achievement)
                ) without rowid;
                create table achievement_tiers (
                    player integer not null,
                    achievement integer not null,
                    tier integer not null,
                    time integer not null,
                    primary key (player, achievement, tier)
                ) without rowid;
                """,
        ];

    public void Map(Routes routes)
    {
        routes.Hqx.Get("achievements", call =>
            Reply.With(new AchievementDefinitionFetchResponse { Achievements = [.. All(call).Select(Define)] })
        );
        routes.Hqx.Get("users/achievements", Show);
        routes.On<PlayNoted>(CountPlay);
        routes.On<GameEnded>(
            (call, news) =>
            {
                foreach (var player in news.Game.Players)
                    CountGame(call, player);
            }
        );
        routes.On<ItemClaimed>(
            (call, news) =>
            {
                if (
                    news.Data is { ClaimType.Value: ClaimType.PersonalGoals, GrantedFromChallengeId: { } challenge }
                    && ChallengeKind.Read(challenge).Type == ChallengeType.PersonalDailyGoal
                )
                    Add(call, new Achieved(news.Player, AchievementFact.DailyGoals));
            }
        );
        routes.On<Achieved>(Add);
    }

    public void Forget(Call call, HqxId player)
    {
        call.Data.Run($"delete from achievement_scores where player = {player.Value}");
        call.Data.Run($"delete from achievement_tiers where player = {player.Value}");
    }

    public static string PackageOf(int pages) => $"achievement_pages_{pages}";

    private IReadOnlyList<Achievement> All(Call call) =>
        _all ??= [.. call.Options.Content.Rows<Achievement>().OrderBy(one => one.Id)];

    private Reply Show(Call call)
    {
        Begin(call, call.Player);
        var asked = call.Question.QueryList("achievement_ids");
        var scores = ScoresOf(call, call.Player);
        var times = call
            .Data.All(
                $"select achievement, tier, time from achievement_tiers where player = {call.Player.Value}",
                row => (Key: (row.GetInt32(0), row.GetInt32(1)), Time: row.GetInt64(2))
            )
            .ToDictionary(tier => tier.Key, tier => tier.Time);
        return Reply.With(
            new AchievementProgressFetchResponse
            {
                Achievements =
                [
                    .. from one in All(call)
                    where asked.Length == 0 || asked.Contains($"{one.Id}")
                    // What somebody has begun in another language stays his.
                    where scores.GetValueOrDefault(one.Id) > 0 || AchievementFacts.IsPossible(call, one.Counts)
                    select new AchievementProgressResponse
                    {
                        Id = one.Id,
                        CumulativeScore = scores.GetValueOrDefault(one.Id),
                        Tiers =
                        [
                            .. one.Tiers.Select(
                                (target, tier) =>
                                    new AchievementProgressTierResponse
                                    {
                                        Index = tier + 1,
                                        CumulativeTargetScore = target,
                                        CompletedAt = times.TryGetValue((one.Id, tier + 1), out var time)
                                            ? time.ToString(CultureInfo.InvariantCulture)
                                            : null,
                                    }
                            ),
                        ],
                    },
                ],
            }
        );
    }

    private static AchievementDefinitionResponse Define(Achievement one) =>
        new()
        {
            Id = one.Id,
            Image = one.Icon,
            Category = new(one.Category),
            Priority = -one.Id,
            Status = AchievementStatus.Active,
            Tiers =
            [
                .. one.Tiers.Select(
                    (target, tier) =>
                        new AchievementDefinitionTierResponse
                        {
                            Index = tier + 1,
                            TargetScore = target - one.Tiers.ElementAtOrDefault(tier - 1),
                            XpGranted = one.Pages[tier],
                        }
                ),
            ],
        };

    private static Dictionary<int, int> ScoresOf(Call call, HqxId player) =>
        call
            .Data.All($"select achievement, score from achievement_scores where player = {player.Value}", row =>
                (Id: row.GetInt32(0), Score: row.GetInt32(1))
            )
            .ToDictionary(one => one.Id, one => one.Score);

    private void CountPlay(Call call, PlayNoted news)
    {
        if (Partners.Has(news.Player))
            return;
        var scores = Begin(call, news.Player);
        foreach (var one in All(call))
        {
            if (!scores.TryGetValue(one.Id, out var before))
                continue;
            if (AchievementFacts.IsAddedUp(one.Counts))
                Set(call, news.Player, one, before, before + AchievementFacts.Sum(one.Counts, [news.Play]));
            else if (AchievementFacts.IsOfMoves(one.Counts))
                Set(call, news.Player, one, before, AchievementFacts.Ask(call, news.Player, one.Counts));
        }
    }

    /// <summary>Whoever is new, or sees an added one for the first time, has it counted from all that he has played.</summary>
    /// <returns>What he had before.</returns>
    private Dictionary<int, int> Begin(Call call, HqxId player)
    {
        var scores = ScoresOf(call, player);
        foreach (var one in All(call).Where(one => !scores.ContainsKey(one.Id)))
        {
            call.Data.Run($"insert into achievement_scores values ({player.Value}, {one.Id}, 0)");
            Set(call, player, one, 0, Recount(call, player, one.Counts));
        }
        return scores;
    }

    private static int Recount(Call call, HqxId player, AchievementFact fact) =>
        AchievementFacts.IsAddedUp(fact)
            ? AchievementFacts.Sum(fact, PlayFacts.PlaysOf(call, player, 0, long.MaxValue))
            : AchievementFacts.Ask(call, player, fact);

    private void CountGame(Call call, HqxId player)
    {
        if (Partners.Has(player) || ScoresOf(call, player) is not { Count: > 0 } scores)
            return;
        foreach (var one in All(call).Where(one => AchievementFacts.IsOfGames(one.Counts)))
            Set(call, player, one, scores.GetValueOrDefault(one.Id), AchievementFacts.Ask(call, player, one.Counts));
    }

    private void Add(Call call, Achieved news)
    {
        var scores = ScoresOf(call, news.Player);
        foreach (var one in All(call).Where(one => one.Counts == news.Fact))
            Set(
                call,
                news.Player,
                one,
                scores.GetValueOrDefault(one.Id),
                scores.GetValueOrDefault(one.Id) + news.Count
            );
    }

    private static void Set(Call call, HqxId player, Achievement one, int before, int now)
    {
        if (now <= before)
            return;
        call.Data.Run(
            $"""
            insert into achievement_scores values ({player.Value}, {one.Id}, {now})
            on conflict do update set score = excluded.score
            """
        );
        for (var tier = 0; tier < one.Tiers.Length; tier++)
            if (one.Tiers[tier] > now)
            {
                TellIfNear(call, player, one, tier, before, now);
                break;
            }
            else if (one.Tiers[tier] > before)
                Complete(call, player, one, tier);
    }

    private static void TellIfNear(Call call, HqxId player, Achievement one, int tier, int before, int now)
    {
        var near = one.Tiers[tier] * (long)Near / 100;
        if (before >= near || now < near)
            return;
        var news = new HubletAchievementProgressNotifResponse
        {
            AchievementId = one.Id,
            Index = tier + 1,
            CumulativeScore = now,
            CumulativeTargetScore = one.Tiers[tier],
        };
        call.Last(player, () => call.Push([player], "hqx|ach_tier_prog_notif", news));
    }

    private static void Complete(Call call, HqxId player, Achievement one, int tier)
    {
        call.Data.Run(
            $"insert or ignore into achievement_tiers values ({player.Value}, {one.Id}, {tier + 1}, {call.Unix})"
        );
        var id = call.Feature<Wallet>()
            .AddClaimable(
                call,
                player,
                PackageOf(one.Pages[tier]),
                $"achievement {one.Id} tier {tier + 1}",
                new ClaimableInventoryItemData
                {
                    ClaimType = new(ClaimType.AchievementComplete),
                    AchievementId = one.Id,
                    AchievementTierIndex = tier + 1,
                }
            );
        var news = new HubletAchievementTierCompletionResponse
        {
            AchievementId = one.Id,
            Index = tier + 1,
            CompletedAt = call.Unix.ToString(CultureInfo.InvariantCulture),
            Rewards = new AchievementRewards { ClaimableIds = [id] },
            TargetScore = one.Tiers[tier],
        };
        call.Last(player, () => call.Push([player], "hqx|achievement_tier_completion", news));
    }
}
