using System.Security.Cryptography;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// Tells clients how leagues, trophies and the clubs' store work. Each document's address holds a hash of it, since a client doesn't ask for
/// an address that it knows.
/// </summary>
internal sealed class ClubDocuments : IBackendFeature
{
    private Dictionary<string, (string Path, byte[] Text)>? _documents;

    public void Map(Routes routes)
    {
        routes.Plain.Get("clubs/documents/{hash}/{name}", Show, open: true);
        routes.On<ExperimentShown>(
            (call, news) =>
            {
                if (news.Experiment != "lxo3_guilds_leaderboard")
                    return;
                foreach (var (variable, (path, _)) in All(call))
                    news.Variables[variable] = call.Address + path;
                news.Variables["leaderboard_name"] = LeagueBoard.Name;
                news.Variables["leaderboard_member_name"] = LeagueMembersBoard.Name;
            }
        );
    }

    private Reply Show(Call call)
    {
        var path = $"clubs/documents/{call.Question.Path("hash")}/{call.Question.Path("name")}";
        return All(call).Values.FirstOrDefault(document => document.Path == path).Text is { } text
            ? Reply.With(text)
            : Reply.Refuse(404);
    }

    /// <summary>By the variables that name them.</summary>
    private Dictionary<string, (string Path, byte[] Text)> All(Call call) =>
        _documents ??= new()
        {
            ["global_config_url"] = Write("leagues", DescribeLeagues(call)),
            ["reward_config_url"] = Write("prizes", DescribePrizes(call)),
            ["trophy_sources_config_url"] = Write("trophies", DescribeTrophies(call)),
            ["store_items_url"] = Write("offers", ClubStore.Describe(call)),
        };

    private static (string Path, byte[] Text) Write(string name, object document)
    {
        var text = BackendJson.Write(document);
        return ($"clubs/documents/{Convert.ToHexStringLower(SHA256.HashData(text))[..16]}/{name}.json", text);
    }

    private static GuildsLeaderboardConfigResponse DescribeLeagues(Call call)
    {
        var tiers = Leagues.Tiers(call);
        return new()
        {
            Tiers = [.. tiers.Select(static tier => tier.Id)],
            PromotionZone = tiers.ToDictionary(static tier => tier.Id, static tier => tier.Up),
            DemotionZone = tiers.ToDictionary(static tier => tier.Id, static tier => tier.Down),
            MaxLeaderboardSize = Leagues.BoardSize,
        };
    }

    private static GuildsLeaderboardRewardConfigResponse DescribePrizes(Call call)
    {
        var places = call
            .Options.Content.Rows<LeaguePrize>()
            .OrderBy(static prize => prize.Place)
            .Select(prize =>
                new[] { prize.Box, prize.Coins }
                    .OfType<string>()
                    .Select(package => call.Feature<Packages>().Find(call, package)!.Package)
                    .ToDictionary(static package => package.PackageProducts![0].ProductIdentifier!, DescribePrize)
            )
            .ToList();
        var prizes = new GuildsLeaderboardRewardConfigResponse();
        foreach (var tier in Leagues.Tiers(call))
            prizes.Add(tier.Id, places);
        return prizes;
    }

    private static GuildLeaderboardRewardTierRankData DescribePrize(PackageResponse package)
    {
        var line = package.PackageProducts![0];
        return new()
        {
            Quantity = line.Quantity,
            Thumbnail = package.ThumbnailImage,
            RollDefinition = line.RollPreview is { } preview ? new() { RollPreview = preview } : null,
        };
    }

    private static GuildsLeaderboardTrophyConfigResponse DescribeTrophies(Call call)
    {
        var rules = Trophies.RulesOf(call);
        return new()
        {
            WatchToEarn = new() { Trophies = rules.Scene },
            ClassicGameEndOfGame = new() { WinTrophies = rules.WonGame, CompletedTrophies = rules.FinishedGame },
            ClassicGameCumulativeScore = DescribeSteps(rules.Points, rules.PointTrophies),
            SoloChallengeGameCumulativeMasteryStars = DescribeSteps(rules.Stars, rules.StarTrophies),
            SoloChallengeGameDefeatBot = new()
            {
                BotIndex =
                [
                    .. rules.SoloTrophies.Select(
                        static (trophies, index) =>
                            new GuildsLeaderboardTrophyBotIndexData { Index = index, Trophies = trophies }
                    ),
                ],
            },
        };
    }

    private static GuildsLeaderboardTrophyThresholdsData DescribeSteps(int[] steps, int[] trophies) =>
        new()
        {
            Thresholds =
            [
                .. steps.Zip(trophies, static (step, won) =>
                    new GuildsLeaderboardTrophyThresholdData { Threshold = step, Trophies = won }
                ),
            ],
        };
}
