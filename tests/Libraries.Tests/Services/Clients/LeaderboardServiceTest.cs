/*
 * Checks the leaderboard client: the address it builds from its arguments, the entries and period
 * it reads from the answer, and the errors it reports. Tests feed canned JSON through a test back
 * end and call one of the two page methods, around a rank or around a player. Rows and Metadata
 * are shared by both, since only the nesting of the rows differs: directly under the leaderboard,
 * or one level deeper under the player's id.
 */
using Brisko.Core.Util;
using Brisko.Plenk.Services.LeaderboardV2;

namespace Lexaloo.Tests.Services.Clients;

public class LeaderboardServiceTest
{
    /// <summary>
    /// Ids and scores come both as numbers and as strings, and both forms must be read. Only the
    /// second row has an "extra".
    /// </summary>
    private const string Rows = """[{"id":"8","rank":1,"score":90},{"id":9,"rank":2,"score":"80","extra":"e"}]""";

    /// <summary>
    /// The second window lacks an end, so it must not turn up among the windows read.
    /// </summary>
    private const string Metadata = """
        {"weekly":{"is_active":true,"start_time":1700000000,"time_left":60,"tier":"gold","card":3,
        "in_windows":[{"start":1700000000,"end":1700000001},{"start":1700000000}]}}
        """;

    private static readonly LeaderboardId Weekly = new("weekly");

    [Fact]
    public async Task A_page_around_a_rank_comes_with_its_period()
    {
        // With three dollar signs only triple braces insert a value, so the JSON's own closing
        // braces stay literal.
        await using var backEnd = await BackEnd.Start(
            $$$"""{"data":{"weekly":{{{Rows}}},"metadata":{{{Metadata}}}}}"""
        );

        var page = await backEnd.Await(
            Service(backEnd).GetLeaderboardData(Weekly, 1, 0, 500, "a b", periodOffset: 2, details: true)
        );

        Assert.Equal(
            "/leaderboards/v2/app/7/leaderboard/weekly?rank=1&before=0&after=500&tier=a%20b&period_offset=2&details=True",
            backEnd.Server.Requests[0].Target
        );
        Assert.Equal(
            [(new Pid(8), 1L, 90L), (new Pid(9), 2L, 80L)],
            page.Entries.Select(e => (e.PlayerId, e.Rank, e.Score))
        );
        // The tier is the requested "a b", not the "gold" of the metadata. Extra stays null even
        // for the row that has one, because it was not asked for.
        Assert.All(page.Entries, entry =>
            Assert.Equal(("a b", 2L, null), (entry.Tier, entry.PeriodOffset, entry.Extra))
        );
        var period = page.Metadata!;
        Assert.True(period.IsActive);
        Assert.Equal((TimeSpan.FromMinutes(1), "gold", 3), (period.TimeLeft, period.Tier, period.Card));
        Assert.Equal(DateTime.UnixEpoch.AddSeconds(1700000001), Assert.Single(period.InWindows).End);
    }

    [Fact]
    public async Task A_page_around_a_player_tells_his_tier()
    {
        await using var backEnd = await BackEnd.Start(
            $$$"""{"data":{"weekly":{"9":{{{Rows}}}},"metadata":{{{Metadata}}}}}"""
        );

        // Null and the two -1 add nothing to the address, whereas a 0 is sent, as in "before=0".
        // With no tier requested, the entries take theirs from the metadata.
        var page = await backEnd.Await(
            Service(backEnd).GetLeaderboardDataForPlayerId(Weekly, new Pid(9), null, -1, -1)
        );

        Assert.Equal("/leaderboards/v2/app/7/leaderboard/weekly/id/9", backEnd.Server.Requests[0].Target);
        Assert.Equal(["gold", "gold"], page.Entries.Select(entry => entry.Tier));
    }

    /// <summary>
    /// Unlisted numbers and text that is no number both give Unknown. Without the header the error
    /// is InternalError, with a message of its own.
    /// </summary>
    [Theory]
    [InlineData("303", LeaderboardError.NoScore)]
    [InlineData("999", LeaderboardError.Unknown)]
    [InlineData("none", LeaderboardError.Unknown)]
    [InlineData(null, LeaderboardError.InternalError)]
    public async Task The_back_end_numbers_its_errors(string? code, LeaderboardError error)
    {
        await using var backEnd = await (
            code == null ? BackEnd.Start("{}", 400) : BackEnd.Start("{}", 400, ("Error-Code", code))
        );

        var page = await backEnd.Await(Service(backEnd).GetLeaderboardData(Weekly, null, 0, 1));

        Assert.Equal(error, page.ErrorInfo!.Error);
        Assert.Equal(code == null ? "Service reported an error." : " - ", page.ErrorInfo.Message);
    }

    [Theory]
    [InlineData("""{"data":{"weekly":[{"id":"8","rank":1,"score":90}]}}""")]
    [InlineData("""{"data":{"weekly":["8"]}}""")]
    [InlineData("""{"data":{}}""")]
    public async Task A_row_that_lacks_something_spoils_the_page(string json)
    {
        await using var backEnd = await BackEnd.Start(json);

        // Asking for extra makes it compulsory. The first case holds a row that is complete
        // otherwise, and it still costs the whole page.
        var page = await backEnd.Await(Service(backEnd).GetLeaderboardData(Weekly, null, 0, 1, extra: true));

        Assert.Equal("Unexpected JSON response.", page.ErrorInfo!.Message);
    }

    [Fact]
    public void Entries_sort_from_the_highest_score_down()
    {
        // Players 3 and 1 tie at 10 and come out as 1, 3, against their input order, so the lower
        // player id decides. Rank is 0 throughout and plays no part.
        GetLeaderboardDataResult.Entry[] entries = [Entry(3, 10), Entry(2, 20), Entry(1, 10)];

        Assert.Equal([2, 1, 3], entries.Order().Select(entry => entry.PlayerId.Value));
    }

    private static GetLeaderboardDataResult.Entry Entry(long player, long score) =>
        new(Weekly, new Pid(player), 0, score, null, null, null);

    private static LeaderboardV2ServiceJson Service(BackEnd backEnd) => new(backEnd.LogIn().Client, backEnd.Settings);
}
