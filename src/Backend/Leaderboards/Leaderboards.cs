/*
 * Answers requests for leaderboard pages and hands out what places in finished periods have won.
 * It ranks nobody itself: Show and GivePrizes look for the Board that fits the request and work
 * with the page or the prizes which that returns. Map must run first, as it supplies the boards.
 * The table leaderboard_prizes remembers which install took which prize and which prizes were
 * taken together, and GivePrizes decides by it whether to pay, repeat or refuse.
 */
using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>Shows the leaderboards of all features.</summary>
internal sealed class Leaderboards : IBackendFeature
{
    /// <summary>By which clients know that nothing is wrong.</summary>
    private const string NoScore = "303";

    /// <summary>
    /// Map replaces this with the very list of the routes, not a copy, so a feature that adds its
    /// board after this one was mapped is still found.
    /// </summary>
    private List<Board> _boards = [];

    /// <summary>
    /// The key lets a player have one row for each prize. The second step needs the default because
    /// SQLite adds no "not null" column without one; the update then makes each older row a claim
    /// of its own.
    /// </summary>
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
            """
                alter table leaderboard_prizes add last text not null default '';
                update leaderboard_prizes set last = source;
                """,
        ];

    public void Map(Routes routes)
    {
        _boards = routes.Boards;
        routes.Kit.Get("leaderboards/v2/app/{app}/leaderboard/{board}/id/{id}", call =>
        {
            // With an id the rows sit one level deeper, under that id; the route without one puts
            // them directly under the board's name.
            var id = call.Question.PathNumber("id");
            return Show(call, id, rows => new Dictionary<string, object> { [$"{id}"] = rows });
        });
        routes.Kit.Get("leaderboards/v2/app/{app}/leaderboard/{board}", call => Show(call, null, static rows => rows));
        routes.Hqx.Post("leaderboard/reward", GivePrizes, changes: HubletChangedElsewhereResponse.Leaderboards);
    }

    /// <param name="place">Puts the rows where the client looks for them.</param>
    private Reply Show(Call call, long? id, Func<object, object> place)
    {
        var name = call.Question.Path("board");
        var periodsBack = (int)(call.Question.QueryNumber("period_offset") ?? 0);
        // An unknown board and a player without a score get the same answer.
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
        // Ranks are positions in the page and start at 0, so equal scores still get different
        // ranks.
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
    /// Gives what the player's places in finished periods have won, all that he hasn't taken yet. The client that asked
    /// first hears it again, since the first answer may be lost; to the player's others the matter is settled.
    /// </summary>
    private Reply GivePrizes(Call call)
    {
        var asked = call.Question.ReadObject();
        var type = asked.TextAt("type").StringEnumOrDefault<LeaderboardType>();
        if (_boards.Find(board => board.PrizeType == type) is not { } board)
            return Reply.Refuse(404);
        // This is lazy: each pass over it asks the board and the table again. That lets
        // FirstOrDefault stop after the newest prize, but the prizes to give must be in a list
        // before rows are inserted, since the inserts change what Taken yields.
        var all = board.FindPrizes(call).Select(prize => (Prize: prize, Taken: FindTaken(call, prize)));
        if (all.Select(static one => one.Prize).FirstOrDefault() is not { } last)
            return Refuse("There is no finished leaderboard with this player.");
        var taken = FindTaken(call, last);
        // A repeat is answered only for the install that took the prize, and not if it asks for
        // new ones alone.
        if (
            taken is not null
            && (taken.Install != Accounts.InstallOf(call) || asked["only_new"] is JValue { Value: true })
        )
            return Refuse("The prize was taken before.");
        // Whoever takes one takes all before it too.
        List<BoardPrize> prizes =
        [
            .. all.TakeWhile(one => one.Taken?.Last == taken?.Last).Select(static one => one.Prize),
        ];
        // Say weeks 5, 4 and 3 are finished and 3 was taken earlier. Taken is null for 5 and 4, so
        // both are given and stored with 5 as their last. A repeat finds 5 as the last of the
        // newest prize, collects 5 and 4 again and stops at 3, whose last is another. Prizes that
        // hold nothing get a row too, which settles them.
        if (taken is null)
            foreach (var prize in prizes)
                call.Data.Run(
                    $"""
                    insert into leaderboard_prizes values (
                        {call.Player.Value}, {prize.Source}, {Accounts.InstallOf(call)}, {last.Source}
                    )
                    """
                );
        // A repeat comes through here as well and passes the same text for each prize, so not
        // paying twice rests on how the wallet treats that text. OfType drops the prizes that hold
        // nothing.
        List<Granted> boxes = [.. prizes.Select(prize => Give(prize.Package, prize, "")).OfType<Granted>()];
        return Reply.With(
            new LeaderboardRewardResponse
            {
                RewardPackage = boxes.FirstOrDefault()?.Package,
                PackageThumbnail = boxes.FirstOrDefault()?.Picture,
                PackageProducts = Lines(boxes),
                CoinProducts = Lines([.. prizes.Select(prize => Give(prize.Coins, prize, " coins")).OfType<Granted>()]),
            }
        );

        // The part keeps the coins of a prize apart from its box, as both share one source.
        Granted? Give(string? package, BoardPrize prize, string part) =>
            package == null
                ? null
                : call.Feature<Wallet>().Give(call, call.Player, package, $"prize {prize.Source}{part}");
    }

    /// <summary>
    /// Merges equal products, so boxes with 1 and 2 of the same make one line of 3. Nothing granted
    /// gives null, not an empty list.
    /// </summary>
    private static List<LeaderboardPackageProduct>? Lines(List<Granted> granted) =>
        granted.Count == 0
            ? null
            :
            [
                .. granted
                    .SelectMany(static one => one.Products)
                    .GroupBy(static line => line.ProductIdentifier)
                    .Select(static lines => new LeaderboardPackageProduct
                    {
                        ProductIdentifier = lines.Key,
                        ProductType = lines.First().ProductType,
                        Quantity = lines.Sum(static line => line.Quantity),
                    }),
            ];

    /// <summary>
    /// The primary key allows one row at most, so SingleOrDefault can't throw; null means not taken
    /// yet.
    /// </summary>
    private static Taken? FindTaken(Call call, BoardPrize prize) =>
        call
            .Data.All(
                $"""
                select install, last from leaderboard_prizes
                where player = {call.Player.Value} and source = {prize.Source}
                """,
                static row => new Taken(row.GetInt64(0), row.GetString(1))
            )
            .SingleOrDefault();

    private static Reply Refuse(string reason) => Reply.Refuse(412, new { error = reason });

    /// <param name="Last">The latest of those that were taken together.</param>
    private sealed record Taken(long Install, string Last);
}
