using System.Globalization;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// What the levels of a season bring. A prize waits from the moment on when its level is reached, for ever, and comes once.
/// Those of the gold pass wait for whoever has it, also for levels that he reached before.
/// </summary>
internal sealed class SeasonPrizes : IBackendFeature
{
    private const string InsteadOfSecond = "season_coins_20";

    private const string Quiet = "lxo2_ads_free_item_expiring";
    private const string Pass = "lxo_vip_pass";
    private const string Plus = "lxo_vip_pass_plus";

    /// <summary>These coins cost as much as the pass.</summary>
    private const string InsteadOfSecondPass = "com.brisko.lexa3.coin.550";

    public IReadOnlyList<string> Schema =>
        [
            """
                create table season_passes (
                    player integer not null,
                    season integer not null,
                    primary key (player, season)
                ) without rowid;
                """,
            "alter table season_passes add is_plus integer not null default 0",
            "alter table season_passes add next_move integer not null default 0",
        ];

    public void Map(Routes routes)
    {
        routes.On<ProductGiven>(Keep);
        routes.On<ItemClaimed>(FollowLeft);
    }

    public void Forget(Call call, HqxId player) =>
        call.Data.Run($"delete from season_passes where player = {player.Value}");

    public static bool HasPass(Call call, HqxId player, DateTimeOffset season) =>
        call.Data.Number(
            $"select 1 from season_passes where player = {player.Value} and season = {season.ToUnixTimeSeconds()}"
        ) != null;

    /// <summary>He has the larger one, whose keys have come already.</summary>
    public static bool HasPlus(Call call, HqxId player, DateTimeOffset season) =>
        call.Data.Number(
            $"select 1 from season_passes where player = {player.Value} and season = {season.ToUnixTimeSeconds()} and is_plus"
        ) != null;

    /// <returns>When the larger pass brings another move in solo games; none for who hasn't it.</returns>
    public static long? NextMove(Call call, HqxId player, DateTimeOffset season) =>
        call.Data.Number(
            $"select next_move from season_passes where player = {player.Value} and season = {season.ToUnixTimeSeconds()} and is_plus"
        );

    /// <summary>Takes the move that the larger pass brings, if it is there.</summary>
    public static bool TakeMove(Call call, HqxId player)
    {
        var minutes = int.Parse(
            call.Options.Content.VariableOf("lxo3_season_pass_plus", "solo_desperatebuy_recharge") ?? "0",
            CultureInfo.InvariantCulture
        );
        var season = Seasons.StartOf(call.Now);
        if (minutes == 0 || !(NextMove(call, player, season) <= call.Unix))
            return false;
        call.Data.Run(
            $"""
            update season_passes set next_move = {call.Unix + minutes * 60}
            where player = {player.Value} and season = {season.ToUnixTimeSeconds()}
            """
        );
        call.Feature<Seasons>().Tell(call, player, call.Now);
        return true;
    }

    /// <summary>
    /// Seasons come again. Where a level has a thing that the player got elsewhere, it brings coins, and everybody who
    /// sells or shows the season says so.
    /// </summary>
    public static List<RewardsPassChallengeReward> For(
        Call call,
        HqxId player,
        DateTimeOffset season,
        List<RewardsPassChallengeReward> levels
    )
    {
        return levels.ConvertAll(level =>
            (Had(level, level.GrantClaimable, isGold: false), Had(level, level.GrantVipClaimable, isGold: true))
                is var (free, gold)
            && (free || gold)
                ? new()
                {
                    Level = level.Level,
                    PointsToLevel = level.PointsToLevel,
                    DayAvailable = level.DayAvailable,
                    BonusLevel = level.BonusLevel,
                    GrantClaimable = free ? InsteadOfSecond : level.GrantClaimable,
                    GrantVipClaimable = gold ? InsteadOfSecond : level.GrantVipClaimable,
                }
                : level
        );

        bool Had(RewardsPassChallengeReward level, string? package, bool isGold) =>
            package is not null
            && call.Feature<Packages>().Find(call, package)?.Package.PackageProducts is [var line]
            && Owns(call, player, line)
            && call.Feature<Wallet>()
                .FindClaimed(call, player, SourceOf(season.ToUnixTimeSeconds(), level.Level, isGold))
                ?.Counts.ContainsKey(line.ProductIdentifier!) != true;
    }

    /// <returns>False for what nobody keeps.</returns>
    private static bool Owns(Call call, HqxId player, PackageProductResponse line) =>
        line.ProductType == CoinProductType.Tileset
            ? TileStyles.FinishedAt(call, player, line.ProductIdentifier!) > 0
            : IsSecond(call, player, line);

    /// <summary>Whether the prize of its first level waits for the player, or did.</summary>
    public static bool HasBegun(Call call, HqxId player, DateTimeOffset season) =>
        call.Feature<Wallet>()
            .HasClaimable(call, player, SourceOf(season.ToUnixTimeSeconds(), level: 0, isGold: false));

    /// <summary>Has all prizes wait up to a level.</summary>
    /// <param name="season">As its player's clients get it.</param>
    public static void Promise(Call call, HqxId player, ChallengeResponse season)
    {
        var hasPass = HasPass(call, player, DateTimeOffset.FromUnixTimeSeconds(season.StartedAtTimestamp));
        foreach (var level in season.LevelRewards!.Where(level => level.Level <= season.Level))
        {
            Add(level, level.GrantClaimable, isGold: false);
            if (hasPass)
                Add(level, level.GrantVipClaimable, isGold: true);
        }

        void Add(RewardsPassChallengeReward level, string? package, bool isGold)
        {
            if (package is null)
                return;
            var source = SourceOf(season.StartedAtTimestamp, level.Level, isGold);
            call.Feature<Wallet>()
                .AddClaimable(
                    call,
                    player,
                    package,
                    source,
                    new ClaimableInventoryItemData
                    {
                        ClaimType = new(ClaimType.SeasonPass),
                        ChallengeId = season.Id,
                        Level = level.Level,
                        Vip = isGold,
                        BonusLevel = level.BonusLevel,
                    }
                );
        }
    }

    private static string SourceOf(long season, int level, bool isGold) =>
        $"season {season} level {level} {(isGold ? "gold" : "free")}";

    /// <summary>What was left in an earlier season comes in this one, which may bring the same thing.</summary>
    private static void FollowLeft(Call call, ItemClaimed news)
    {
        if (
            news.Data.ClaimType == ClaimType.SeasonPass
            && news.Data.ChallengeId != call.Feature<Seasons>().Current(call, news.Player)?.Id
            && call.Feature<Packages>().Find(call, news.Data.PackageIdentifier!)?.Package.PackageProducts is [var line]
            && Owns(call, news.Player, line)
        )
            call.Feature<Seasons>().Tell(call, news.Player, call.Now);
    }

    private static void Keep(Call call, ProductGiven news)
    {
        if (news.Line.ProductType == CoinProductType.SeasonPass)
            KeepPass(call, news);
        else if (news.Line.ProductIdentifier == Plus)
            KeepPlus(call, news);
        else if (IsSecond(call, news.Player, news.Line))
            news.Instead = call.Feature<Packages>().Find(call, InsteadOfSecond)?.Package.PackageProducts;
    }

    /// <summary>Seasons come again, and the player may have this thing of theirs already.</summary>
    private static bool IsSecond(Call call, HqxId player, PackageProductResponse line) =>
        line.ProductType.Value switch
        {
            CoinProductType.Sticker or CoinProductType.ProfileFrame => call.Feature<Wallet>()
                .Has(call, player, line.ProductIdentifier!),
            CoinProductType.Badge => Badges.Has(call, player, line.ProductIdentifier!),
            _ => false,
        };

    private static void KeepPlus(Call call, ProductGiven news)
    {
        var season = Seasons.StartOf(news.Earned ?? call.Now);
        if (!HasPass(call, news.Player, season))
        {
            // The season of the one that he enlarges ended before he paid. A new one costs as much.
            news.Instead = call.Feature<Packages>().Find(call, Pass)?.Package.PackageProducts;
            return;
        }
        news.IsKept = true;
        call.Data.Run(
            $"""
            update season_passes set is_plus = 1
            where player = {news.Player.Value} and season = {season.ToUnixTimeSeconds()}
            """
        );
    }

    private static void KeepPass(Call call, ProductGiven news)
    {
        var season = Seasons.StartOf(news.Earned ?? call.Now);
        if (HasPass(call, news.Player, season))
        {
            // Two devices may have paid for it.
            news.Instead = call.Feature<Packages>().Find(call, InsteadOfSecondPass)?.Package.PackageProducts;
            return;
        }
        news.IsKept = true;
        call.Data.Run(
            $"insert into season_passes (player, season) values ({news.Player.Value}, {season.ToUnixTimeSeconds()})"
        );
        // The rest of the season is quiet.
        var end = season + Seasons.Length;
        if (end > call.Now && call.Options.Content.VariableOf("lxo3_sochal_tokens", "ads_free_sp_enabled") == "true")
            call.Feature<Wallet>().AddTime(call, news.Player, Quiet, end - call.Now, news.Source);
        call.Feature<Seasons>().Tell(call, news.Player, season);
        // The pass may have been ordered days ago, and each of those days has its golden goal.
        for (var day = GameDay.Of(news.Earned ?? call.Now); day <= call.Now; day = day.AddDays(1))
            call.Feature<PersonalGoals>().Progress(call, news.Player, day);
    }
}
