using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Shows the leaderboards of all features.</summary>
internal sealed class Leaderboards : IBackendFeature
{
    /// <summary>By which clients know that nothing is wrong.</summary>
    private const string NoScore = "303";

    private List<Board> _boards = [];

    public IReadOnlyList<string> Schema =>
        [
            """
                create table leaderboard_prizes (
                    player integer not null references players on delete cascade,
                    source text not null,
                    install integer not null,
                    primary key (player, source)
                ) without rowid;
                """,
        ];

    public void Map(Routes routes)
    {
        _boards = routes.Boards;
        routes.Kit.Get("leaderboards/v2/app/{app}/leaderboard/{board}/id/{id}", call =>
        {
            var id = call.Question.PathNumber("id");
            return Show(call, id, rows => new Dictionary<string, object> { [$"{id}"] = rows });
        });
        routes.Kit.Get("leaderboards/v2/app/{app}/leaderboard/{board}", call => Show(call, null, static rows => rows));
        routes.Hqx.Post("leaderboard/reward", GivePrize);
    }

    /// <param name="place">Puts the rows where the client looks for them.</param>
    private Reply Show(Call call, long? id, Func<object, object> place)
    {
        var name = call.Question.Path("board");
        var periodsBack = (int)(call.Question.QueryNumber("period_offset") ?? 0);
        if (_boards.Find(board => board.Is(name))?.Find(call, name, id, periodsBack) is not { } page)
            return Reply.Refuse(404) with { Headers = new Dictionary<string, string> { ["Error-Code"] = NoScore } };
        var metadata = new
        {
            is_active = page.End > call.Now,
            start_time = page.Start.ToUnixTimeSeconds(),
            end_time = page.End.ToUnixTimeSeconds(),
            time_left = Math.Max(0, page.End.ToUnixTimeSeconds() - call.Unix),
            bucket = page.Bucket,
            card = page.Entries.Count,
            tier = page.Tier,
        };
        var rows = page.Entries.Select(
            static (entry, rank) =>
                new
                {
                    id = $"{entry.Id}",
                    rank,
                    score = entry.Score,
                }
        );
        return Reply.With(
            new Dictionary<string, object>
            {
                [name] = place(rows),
                ["metadata"] = new Dictionary<string, object> { [name] = metadata },
            }
        );
    }

    /// <summary>
    /// Gives what the place in the last finished period has won. The client that asked first hears it again, since the first
    /// answer may be lost; to the player's others the matter is settled.
    /// </summary>
    private Reply GivePrize(Call call)
    {
        var type = call.Question.ReadObject().TextAt("type").StringEnumOrDefault<LeaderboardType>();
        if (_boards.Find(board => board.PrizeType == type) is not { } board)
            return Reply.Refuse(404);
        if (board.FindPrize(call) is not { } prize)
            return Refuse("There is no finished leaderboard with this player.");
        if (!IsFirstToAsk(call, prize.Source))
            return Refuse("Another client has taken the prize.");
        var (box, coins) = (Give(prize.Package, ""), Give(prize.Coins, " coins"));
        return Reply.With(
            new LeaderboardRewardResponse
            {
                RewardPackage = prize.Package,
                PackageThumbnail = box?.Picture,
                PackageProducts = Lines(box),
                CoinProducts = Lines(coins),
            }
        );

        Granted? Give(string? package, string part) =>
            package == null
                ? null
                : call.Feature<Wallet>().Give(call, call.Player, package, $"prize {prize.Source}{part}");
    }

    private static List<LeaderboardPackageProduct>? Lines(Granted? granted) =>
        granted
            ?.Products.Select(static line => new LeaderboardPackageProduct
            {
                ProductIdentifier = line.ProductIdentifier,
                ProductType = line.ProductType,
                Quantity = line.Quantity,
            })
            .ToList();

    private static bool IsFirstToAsk(Call call, string source)
    {
        var install = Accounts.InstallOf(call);
        call.Data.Run($"insert or ignore into leaderboard_prizes values ({call.Player.Value}, {source}, {install})");
        return call.Data.Number(
                $"select install from leaderboard_prizes where player = {call.Player.Value} and source = {source}"
            ) == install;
    }

    private static Reply Refuse(string reason) => Reply.Refuse(412, new { error = reason });
}
