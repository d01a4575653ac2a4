using System.Collections.Concurrent;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.Backend;

/// <summary>Four weeks in which keys open one level after the other. There is always one.</summary>
internal sealed class Seasons : IBackendFeature
{
    public static readonly TimeSpan Length = TimeSpan.FromDays(28);
    private static readonly string[] Themes = ["forest", "mountain"];

    /// <summary>Who opens so many in a season is in time; bonus levels come on top.</summary>
    private const int LevelsOfSeason = 35;
    private const int FirstForSale = 3;

    private readonly Kind _kind = new();

    public IReadOnlyList<string> Schema =>
        [
            """
                create table season_keys (
                    player integer not null,
                    season integer not null,
                    keys integer not null,
                    primary key (player, season)
                ) without rowid;
                """,
        ];

    public void Map(Routes routes)
    {
        routes.ChallengeKinds.Add(_kind);
        routes.On<ProductGiven>(Keep);
        routes.On<InventoryAsked>((call, _) => Greet(call));
    }

    public void Forget(Call call, HqxId player) =>
        call.Data.Run($"delete from season_keys where player = {player.Value}");

    private void Keep(Call call, ProductGiven news)
    {
        if (news.Line.ProductType != CoinProductType.PersonalDoober)
            return;
        news.IsKept = true;
        AddKeys(call, news.Player, news.Line.Quantity, news.Earned);
    }

    /// <summary>Whoever asks for the first time in a season what he has gets what its first level brings.</summary>
    private void Greet(Call call)
    {
        var season = StartOf(call.Now);
        if (!SeasonPrizes.HasBegun(call, call.Player, season))
            SeasonPrizes.Promise(call, call.Player, _kind.Make(call, call.Player, season));
    }

    public ChallengeResponse? Current(Call call, HqxId player) =>
        player.IsEmpty() ? null : _kind.Make(call, player, StartOf(call.Now));

    /// <summary>Brings the player closer to the next level, or beyond.</summary>
    /// <param name="earned">When, if that isn't now. They count for the season of that time.</param>
    public void AddKeys(Call call, HqxId player, int keys, DateTimeOffset? earned = null)
    {
        var season = StartOf(earned ?? call.Now);
        call.Data.Run(
            $"""
            insert into season_keys values ({player.Value}, {season.ToUnixTimeSeconds()}, {keys})
            on conflict do update set keys = keys + excluded.keys
            """
        );
        Tell(call, player, season);
    }

    /// <summary>Tells the player how a season stands, and has wait whatever he has reached in it.</summary>
    /// <param name="time">Any of the season.</param>
    public void Tell(Call call, HqxId player, DateTimeOffset time)
    {
        var season = _kind.Make(call, player, StartOf(time));
        SeasonPrizes.Promise(call, player, season);
        call.Feature<Challenges>().TellProgress(call, player, season, []);
    }

    public static DateTimeOffset StartOf(DateTimeOffset time)
    {
        var week = GameDay.WeekOf(time);
        var weeks = GoalCalendar.CountSince(week, TimeSpan.FromDays(7));
        return week.AddDays(-7 * (((weeks % 4) + 4) % 4));
    }

    private sealed class Kind : ChallengeKind
    {
        private const string Season = "{season}";

        private readonly ConcurrentDictionary<string, List<RewardsPassChallengeReward>> _levels = [];

        public override ChallengeType Type => ChallengeType.SeasonPassDooberEvent;

        public override IEnumerable<ChallengeResponse> Find(
            Call call,
            HqxId player,
            DateTimeOffset since,
            DateTimeOffset until
        )
        {
            // The machine's clock may be years behind at one start, and the player would be greeted in a season of then.
            var came = call.Data.Number($"select created from players where id = {player.Value}");
            for (var start = StartOf(since); start <= until; start += Length)
            {
                if ((start + Length).ToUnixTimeSeconds() <= came)
                    continue;
                yield return Make(call, player, start);
            }
        }

        public ChallengeResponse Make(Call call, HqxId player, DateTimeOffset start)
        {
            var theme = Themes[Math.Abs(GoalCalendar.CountSince(start, Length) % Themes.Length)];
            var levels = _levels.GetOrAdd(
                theme,
                static (name, content) => ReadLevels(content, name),
                call.Options.Content
            );
            var keys = call.Data.Number(
                $"select keys from season_keys where player = {player.Value} and season = {start.ToUnixTimeSeconds()}"
            );
            var left = (int)Math.Min(keys ?? 0, int.MaxValue);
            var level = 0;
            while (level + 1 < levels.Count && left >= levels[level + 1].PointsToLevel)
                left -= levels[++level].PointsToLevel;
            var move = SeasonPrizes.NextMove(call, player, start);
            var isLast = level + 1 >= levels.Count;
            return new ChallengeResponse
            {
                Id = IdOf(start),
                Type = new(Type),
                StartedAtTimestamp = start.ToUnixTimeSeconds(),
                EndedAtTimestamp = (start + Length).ToUnixTimeSeconds(),
                LevelRewards = SeasonPrizes.For(call, player, start, levels),
                Level = level,
                LevelProgress = isLast ? 0 : left,
                LevelTarget = isLast ? 0 : levels[level + 1].PointsToLevel,
                AvailableFreeSoloChallengeDesperateBuy = move <= call.Unix ? 1 : 0,
                NextFreeSoloChallengeDesperateBuyTime = move ?? 0,
                ChallengeConfigData = JsonConvert.SerializeObject(
                    new
                    {
                        config = new
                        {
                            theme_key = $"rp_season_{theme}",
                            has_pass = SeasonPrizes.HasPass(call, player, start),
                            has_plus = SeasonPrizes.HasPlus(call, player, start),
                        },
                    }
                ),
            };
        }

        private static List<RewardsPassChallengeReward> ReadLevels(BackendContent content, string theme) =>
            [
                .. content
                    .Rows<SeasonLevel>()
                    .OrderBy(level => level.Level)
                    .Select(
                        (level, place) =>
                            new RewardsPassChallengeReward
                            {
                                Level = place,
                                PointsToLevel = level.Keys,
                                BonusLevel = level.IsBonus ? true : null,
                                // Nobody buys a level before he has reached some.
                                DayAvailable =
                                    level.IsBonus || place < FirstForSale ? null : place * Length.Days / LevelsOfSeason,
                                GrantClaimable = level.Free?.Replace(Season, theme, StringComparison.Ordinal),
                                GrantVipClaimable = level.Gold.Replace(Season, theme, StringComparison.Ordinal),
                            }
                    ),
            ];
    }
}
