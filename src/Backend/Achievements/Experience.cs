using System.Globalization;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>The pages of achievements, and the levels to which they lead. What a level brings waits for the player.</summary>
internal sealed class Experience : IBackendFeature
{
    public const string Pages = "lxo_xp";

    private const string LevelUp = "achievement_level_up";

    private IReadOnlyList<AchievementLevel>? _levels;

    public IReadOnlyList<string> Schema =>
        [
            "create table experience (player integer primary key, pages integer not null) without rowid",
            "create table level_dates (player integer, level integer, at integer, primary key (player, level)) without rowid",
        ];

    public void Map(Routes routes)
    {
        routes.Hqx.Get("achievements/levels", Show);
        routes.On<ProductGiven>(Keep);
        routes.On<PlayerShown>(
            (call, shown) =>
            {
                if (!Partners.Has(shown.User.Id))
                    shown.User.Level = LevelOf(call, shown.User.Id).Level;
            }
        );
        routes.On<PlayerDataShown>(
            (call, shown) =>
            {
                var (level, pages, next) = LevelOf(call, call.Player);
                (shown.Data.Level, shown.Data.Xp) = (level, PagesOf(call, call.Player));
                (shown.Data.XpForCurrentLevel, shown.Data.XpToNextLevel) = (pages, next);
                shown.Data.LevelUpDates = DatesOf(call);
            }
        );
    }

    public void Forget(Call call, HqxId player)
    {
        call.Data.Run($"delete from experience where player = {player.Value}");
        call.Data.Run($"delete from level_dates where player = {player.Value}");
    }

    private static Dictionary<string, string> DatesOf(Call call) =>
        call
            .Data.All($"select level, at from level_dates where player = {call.Player.Value}", static row =>
                (Level: row.GetInt32(0), At: DateTimeOffset.FromUnixTimeSeconds(row.GetInt64(1)))
            )
            .ToDictionary(
                static one => one.Level.ToString(CultureInfo.InvariantCulture),
                static one => one.At.ToString("O", CultureInfo.InvariantCulture)
            );

    private IReadOnlyList<AchievementLevel> LevelsOf(Call call) =>
        _levels ??= [.. call.Options.Content.Rows<AchievementLevel>().OrderBy(level => level.Level)];

    private static int PagesOf(Call call, HqxId player) =>
        (int)(call.Data.Number($"select pages from experience where player = {player.Value}") ?? 0);

    /// <returns>Also the pages within the level, and how many it has; 0 for the last one.</returns>
    private (int Level, int Pages, int Next) LevelOf(Call call, HqxId player)
    {
        var left = PagesOf(call, player);
        var level = 1;
        foreach (var next in LevelsOf(call).Skip(1))
        {
            if (left < next.Pages)
                return (level, left, next.Pages);
            left -= next.Pages;
            level = next.Level;
        }
        return (level, left, 0);
    }

    private Reply Show(Call call)
    {
        var levels = LevelsOf(call);
        return Reply.With(
            new AchievementLevelsResponse
            {
                Levels =
                [
                    .. levels.Select(
                        (level, place) =>
                            new AchievementLevelResponse
                            {
                                Level = level.Level,
                                XpToNextLevel = levels.ElementAtOrDefault(place + 1)?.Pages ?? 0,
                                Grant = level.Prize is null
                                    ? null
                                    : new AchievementLevelGrant { LevelUpRewardPackageIdentifier = level.Prize },
                            }
                    ),
                ],
            }
        );
    }

    private void Keep(Call call, ProductGiven news)
    {
        if (news.Line.ProductIdentifier == LevelUp)
            news.IsKept = true;
        if (news.Line.ProductIdentifier != Pages)
            return;
        news.IsKept = true;
        var before = LevelOf(call, news.Player).Level;
        call.Data.Run(
            $"""
            insert into experience values ({news.Player.Value}, {news.Line.Quantity})
            on conflict do update set pages = pages + excluded.pages
            """
        );
        if (news.Player == call.Player)
            call.TellElsewhere(HubletChangedElsewhereResponse.Player);
        var now = LevelOf(call, news.Player).Level;
        foreach (var level in LevelsOf(call).Where(level => level.Level > before && level.Level <= now))
        {
            call.Data.Run(
                $"insert or ignore into level_dates values ({news.Player.Value}, {level.Level}, {call.Unix})"
            );
            Promise(LevelUp, ClaimType.AchievementLevelUp, $"level {level.Level}");
            if (level.Prize is { } prize)
                Promise(prize, ClaimType.AchievementLevelUpReward, $"level {level.Level} prize");

            void Promise(string package, ClaimType type, string source) =>
                call.Feature<Wallet>()
                    .AddClaimable(
                        call,
                        news.Player,
                        package,
                        source,
                        new ClaimableInventoryItemData { ClaimType = new(type), GrantingLevel = level.Level }
                    );
        }
    }
}
