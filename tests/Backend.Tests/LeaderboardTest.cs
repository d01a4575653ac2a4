/*
 * Plays whole weeks of the weekly points board through a locally started backend: who is listed,
 * in which order, and which prize boxes a finished week brings. xUnit makes a new instance for
 * each test, so no test sees another's players, scores or clock. InitializeAsync lets both phones
 * play first and fills in the ids that the helpers need. A test then usually scores with
 * PlayRound, moves the manual clock past the end of the week, calls Return on the phones and asks
 * through Show or Claim.
 */
using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

public sealed class LeaderboardTest : IAsyncLifetime
{
    /// <summary>
    /// The backend takes its time from here, so a week ends when a test advances it and real time
    /// plays no part.
    /// </summary>
    private readonly ManualTime _time = new();
    private readonly LocalBackend _backend;
    private readonly Phone _ann;
    private readonly Phone _ben;
    /// <summary>
    /// Both ids stay 0 until InitializeAsync has run. They are the plain player numbers; the board
    /// uses other ids, which Show and IdOf translate.
    /// </summary>
    private int _annsId;
    private int _bensId;

    public LeaderboardTest()
    {
        _backend = LocalBackend.Start(new BackendOptions { Clock = _time, Content = TestContent.Backend });
        _ann = new Phone(_backend);
        _ben = new Phone(_backend);
    }

    public async ValueTask InitializeAsync()
    {
        _annsId = await _ann.Play();
        _bensId = await _ben.Play();
    }

    [Fact]
    public async Task A_week_compares_all_who_have_played()
    {
        Assert.Null(await Show(_ann, _annsId));
        var (anns, bens) = await PlayRound();
        var table = (await Show(_ann, _annsId))!;
        // The sequences must match in order too. OrderByDescending is stable, so after equal
        // scores Ann is expected before Ben.
        Assert.Equal(new[] { (_annsId, anns), (_bensId, bens) }.OrderByDescending(row => row.Item2), Rows(table));
        var end = (long)table["metadata"]!["weekly_points"]!["end_time"]!;
        // The default offset is zero, so this is 07:00 UTC on a Monday. It holds because the
        // manual clock starts in the week before.
        Assert.Equal(new DateTimeOffset(2026, 1, 5, 7, 0, 0, default), DateTimeOffset.FromUnixTimeSeconds(end));

        // Whoever was away for two weeks still finds his place.
        _time.Advance(TimeSpan.FromDays(21));
        await _ann.Return();
        Assert.Null(await Show(_ann, _annsId));
        // Three whole weeks have passed, yet an offset of 1 finds the round and 2 finds nothing.
        // The offset thus steps back over weeks with scores, not over calendar weeks.
        Assert.Equal(Rows(table), Rows((await Show(_ann, _annsId, "?period_offset=1"))!));
        Assert.Null(await Show(_ann, _annsId, "?period_offset=2"));
    }

    [Fact]
    public async Task A_place_wins_once_also_when_its_answer_is_lost()
    {
        var (anns, bens) = await PlayRound();
        // While the week is still running there is nothing to claim, and the answer is 412.
        Assert.Equal(412, (await Claim(_ann)).Status);
        _time.Advance(TimeSpan.FromDays(7));
        await _ann.Return();
        await _ben.Return();
        // On equal points Ann counts as first, the same rule as in the order of the board.
        var (first, second) = anns >= bens ? (_ann, _ben) : (_ben, _ann);
        var (_, prize) = await Claim(first);
        // A word a week is worth no more, whatever the place.
        Assert.Equal("mystery_box_week_bronze", (string)prize.reward_package);
        Assert.Equal("mystery_box_bronze_04", (string)prize.package_thumbnail);
        Assert.Equal("mystery_box_week_bronze", (string)(await Claim(second)).Answer.reward_package);
        // Asking again from the same phone repeats the stored prize, so a client that lost the
        // answer can simply retry.
        Assert.True(JToken.DeepEquals(prize, (await Claim(first)).Answer));
        var coins = ((JArray)prize.package_products).Single(line => (string)line["product_type"]! == "coin");
        // Two claims have been answered by now, but the balance equals the coins of one box. This
        // relies on the player owning no coins from elsewhere.
        Assert.Equal(
            (int)coins["quantity"]!,
            (int)(await first.Ask(WebMethod.Get, "hqx/coin_transactions/balance")).Answer.coin_balance
        );

        // The repeat belongs to the device that claimed. The same player on another one is refused
        // with 412 and an error text.
        using var other = await NewPhoneOf(first == _ann ? _annsId : _bensId);
        var (status, refusal) = await Claim(other);
        Assert.Equal((412, false), (status, string.IsNullOrEmpty((string)refusal.error)));
    }

    [Fact]
    public async Task Boxes_of_several_weeks_wait_for_the_next_look()
    {
        for (var week = 0; week < 2; week++)
        {
            await PlayRound();
            _time.Advance(TimeSpan.FromDays(7));
            await _ann.Return();
            await _ben.Return();
        }
        var (_, prize) = await Claim(_ann);
        Assert.True(JToken.DeepEquals(prize, (await Claim(_ann)).Answer));
        // Two finished weeks leave two gifts, although the claim was answered twice with the same
        // content. The pattern on source keeps gifts of other kinds out of the count.
        _backend.Do(call =>
            Assert.Equal(
                2,
                call.Data.Number(
                    $"select count(*) from gifts where player = {_annsId} and source like 'prize weekly_points %'"
                )
            )
        );
        await PlayRound();
        _time.Advance(TimeSpan.FromDays(7));
        await _ann.Return();
        // With only_new a prize is handed out once and the next request gets 412, whereas without
        // it the last answer is repeated.
        Assert.Equal(200, (await Claim(_ann, onlyNew: true)).Status);
        Assert.Equal(412, (await Claim(_ann, onlyNew: true)).Status);
    }

    /// <summary>
    /// A number after the colon repeats a box for that many places: "g:1, s:2, b" gives g, s, s, b,
    /// and a missing number counts as one. Entries with zero, a negative number or no number at all
    /// after the colon drop out. Brackets and quotes are ignored, and null gives no places.
    /// </summary>
    [Theory]
    [InlineData("[\"g:1\", s:2, \"b\"]", "g s s b")]
    [InlineData("a, b", "a b")]
    [InlineData("a:0,b:-2,c:x,d", "d")]
    [InlineData("[", "")]
    [InlineData(null, "")]
    public void Places_win_in_the_order_of_the_text(string? text, string places) =>
        Assert.Equal(places, string.Join(' ', RankRewards.Parse(text)));

    /// <summary>
    /// Ranks start at 0. The search begins at the box of the rank and goes down until the points
    /// reach what a box takes: rank 0 with 999 misses gold at 1000 and gets silver at 300, rank 1
    /// with 299 falls to bronze, which takes nothing. Points don't lift anyone above his place, and
    /// a rank past the last box gets null.
    /// </summary>
    [Theory]
    [InlineData(0, 1000, "gold")]
    [InlineData(0, 999, "silver")]
    [InlineData(1, 5000, "silver")]
    [InlineData(1, 299, "bronze")]
    [InlineData(3, 9, null)]
    public void Larger_boxes_take_points(int rank, long points, string? box) =>
        Assert.Equal(box, RankRewards.Find("gold, silver, bronze", "gold:1000, silver:300", rank, points));

    [Fact]
    public async Task Friends_compare_their_points_of_the_week()
    {
        var (anns, bens) = await PlayRound();
        const string board = "board=global_leaderboard_this_week_total_points";
        // 4711 is neither of the two players. It must not add a row, hence the size of 2 below.
        var (_, table) = await _ann.Ask(WebMethod.Get, $"hqx/leaderboard?ids={_annsId},{_bensId},4711&{board}");
        Assert.Equal(Math.Max(anns, bens), (int)table.leaders[0].score);
        Assert.Equal(2, (int)table.size);
    }

    [Fact]
    public async Task Who_opts_out_is_seen_on_no_board()
    {
        await PlayRound();
        Assert.True(await IsShown());
        await _ben.Ask(WebMethod.Delete, "hqx/leaderboard/remove_from_board?opt_user_out=true");
        Assert.False(await IsShown());
        Assert.Null(await Show(_ben, _bensId));
        Assert.Equal([_annsId], Rows((await Show(_ann, _annsId))!).Select(row => row.Id));

        await _ben.Ask(WebMethod.Put, "hqx/update", new { leaderboard_show_user = true });
        // Ben is back without a new round, so opting out hides his points of the week but doesn't
        // delete them.
        Assert.Equal(2, Rows((await Show(_ann, _annsId))!).Count);

        async Task<bool> IsShown() =>
            (bool)(await _ben.Ask(WebMethod.Get, "hqx/games")).Answer.user.leaderboard_show_user;
    }

    [Fact]
    public async Task Who_leaves_the_standings_still_gets_what_he_had_won_before_and_nothing_more()
    {
        // Ben finishes the first week normally, leaves during the second after scoring, and plays
        // the third while he is out. Just the first may bring him a box, which the count of 1 at
        // the end confirms.
        for (var week = 0; week < 3; week++)
        {
            await PlayRound();
            // The second week still runs when he leaves.
            if (week == 1)
                await _ben.Ask(WebMethod.Delete, "hqx/leaderboard/remove_from_board?opt_user_out=true");
            _time.Advance(TimeSpan.FromDays(7));
            await _ann.Return();
            await _ben.Return();
        }
        Assert.Equal("mystery_box_week_bronze", (string)(await Claim(_ben)).Answer.reward_package);
        Assert.Equal(412, (await Claim(_ben, onlyNew: true)).Status);
        Assert.Null(await Show(_ann, _bensId, "?period_offset=1"));
        _backend.Do(call =>
            Assert.Equal(
                1,
                call.Data.Number(
                    $"select count(*) from gifts where player = {_bensId} and source like 'prize weekly_points %'"
                )
            )
        );
    }

    public ValueTask DisposeAsync()
    {
        _ann.Dispose();
        _ben.Dispose();
        _backend.Dispose();
        return ValueTask.CompletedTask;
    }

    private static Task<(int Status, dynamic Answer)> Claim(Phone phone, bool onlyNew = false) =>
        phone.Ask(WebMethod.Post, "hqx/leaderboard/reward", new { type = "rewarded_leaderboard", only_new = onlyNew });

    /// <summary>Another device of somebody.</summary>
    private async Task<Phone> NewPhoneOf(int player)
    {
        // The new device first begins with its own account, then gets an install and a token of
        // the given player and logs in with them. The caller has to dispose of the phone.
        var phone = new Phone(_backend);
        var account = (await phone.Begin()).GameAccount!;
        _backend.Do(call =>
        {
            var accounts = call.Feature<Accounts>();
            var install = accounts.AddInstall(call, new HqxId(player), null).Identifier;
            phone.LogIn(account, accounts.AddToken(call, new HqxId(player), install));
        });
        return phone;
    }

    /// <summary>
    /// Below weekly_points there must be exactly one property; the first Single takes it and the
    /// second its value, the list of rows. Further groups would make this throw.
    /// </summary>
    private static List<(int Id, int Score)> Rows(JToken table) =>
        [.. table["weekly_points"]!.Single().Single().Select(row => (IdOf(row), (int)row["score"]!))];

    private static int IdOf(JToken row) => (int)Accounts.PlayerOf(new((long)row["id"]!)).Value;

    /// <returns>None without a score.</returns>
    private static async Task<JToken?> Show(Phone phone, int player, string query = "")
    {
        var id = Accounts.PidOf(new HqxId(player));
        var path = $"leaderboards/v2/app/7/leaderboard/weekly_points/id/{id}{query}";
        var answer = await phone.Await(phone.Client.RequestString(path, WebMethod.Get));
        if (answer.IsSuccessful)
            return JToken.Parse(answer.ResponseValue!)["data"];
        // Null means precisely error 303. Any other failure fails the test here instead of passing
        // for an empty board.
        Assert.Equal("303", answer.Response!.GetHeader("ERROR-CODE"));
        return null;
    }

    /// <returns>What both have scored with a word each.</returns>
    private async Task<(int Anns, int Bens)> PlayRound()
    {
        // Ann creates the game, so she has the first move and Ben can think only after hers is
        // sent. Each call opens a new game, which lets a test repeat it week after week.
        var (ann, ben) = (new Seat(_ann, new HqxId(_annsId)), new Seat(_ben, new HqxId(_bensId)));
        var (_, game) = await _ann.Ask(WebMethod.Post, "hqx/games", new { create_type = "Any", opponent_id = _bensId });
        var anns = await ann.Think((long)game.id);
        await ann.Send(anns);
        var bens = await ben.Think((long)game.id);
        await ben.Send(bens);
        return (anns.Points, bens.Points);
    }
}
