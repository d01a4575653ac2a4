using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

public sealed class AchievementTest : OnePlayerTest
{
    /// <param name="first">Of the achievements that were added, or 0 for whoever has no sums at all.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(7)]
    public async Task What_is_added_up_move_by_move_is_what_a_recount_of_all_moves_finds(int first)
    {
        var chance = new Random(7);
        _backend.Do(call =>
        {
            for (var move = 0; move < 300; move++)
                Play(call, chance);
        });
        var counted = await Scores();
        Assert.Equal((300, true), (counted[7].Moves, counted[7].Score > 3000));
        // What has no sum yet gets it from what he has played.
        _backend.Do(call =>
        {
            call.Data.Run($"delete from achievement_scores where achievement >= {first}");
            Play(call, chance, points: 0);
        });
        Assert.Equal(
            counted.ToDictionary(one => one.Key, one => one.Value.Score),
            (await Scores()).ToDictionary(one => one.Key, one => one.Value.Score)
        );
    }

    [Fact]
    public async Task Days_in_a_row_are_the_most_there_ever_were()
    {
        var chance = new Random(1);
        foreach (var pause in new[] { 1, 1, 1, 2, 1 })
        {
            _backend.Do(call => Play(call, chance));
            _backend.Do(call => Play(call, chance));
            _time.Advance(TimeSpan.FromDays(pause));
        }
        Assert.Equal(4, (await Scores())[11].Score);
    }

    [Fact]
    public async Task The_pages_of_a_tier_lead_to_a_level_whose_prize_waits()
    {
        _backend.Do(call =>
        {
            for (var goal = 0; goal < 50; goal++)
                call.Tell(new Achieved(_ann, AchievementFact.DailyGoals));
        });
        var waiting = await Waiting();
        Assert.Equal(
            [("achievement_reward", 1), ("achievement_reward", 2)],
            waiting.Select(one => (one.Type, one.Tier))
        );
        Assert.Equal((1, 0, 30), await Level());

        for (var times = 0; times < 2; times++)
            await Claim([.. waiting.Select(one => one.Id)]);
        Assert.Equal((2, 0, 50), await Level());
        waiting = await Waiting();
        Assert.Equal(["level_up", "level_up_reward"], waiting.Select(one => one.Type));
        await Claim(waiting[1].Id);
        var (_, inventory) = await _phone.Ask(WebMethod.Get, "hqx/inventory_items");
        Assert.NotNull(inventory.inventory_items["profile_frame_unicorn"]);
    }

    [Fact]
    public async Task A_badge_is_won_once_and_others_see_it()
    {
        _backend.Do(call => Badges.Award(call, _ann, Badges.GoalStreak));
        _time.Advance(TimeSpan.FromDays(1));
        _backend.Do(call => Badges.Award(call, _ann, Badges.GoalStreak));
        _backend.Do(call => Badges.Award(call, _ann, Badges.LoginWeek));
        using var ben = new Phone(_backend);
        await ben.Play();
        var (_, told) = await ben.Ask(WebMethod.Get, $"hqx/badges?user_id={_ann.Value}");
        Assert.Equal(
            (2, 5, 2, "DailyGoalChallenge"),
            (
                (int)told.badges.Count,
                (int)told.badges[0].badge_id,
                (int)told.badges[1].badge_id,
                (string)told.badges[1].type
            )
        );
        var (_, seen) = await ben.Ask(WebMethod.Get, $"hqx/users/matching_hqxids?hqx_ids={_ann.Value}");
        Assert.Equal((2, 1), ((int)seen[0].badge_count, (int)seen[0].level));
    }

    [Fact]
    public async Task Puzzles_bring_badges_too_and_a_crossword_only_without_help()
    {
        _backend.Do(call => call.Feature<Wallet>().Give(call, _ann, "com.brisko.lexa3.coin.100", "gift"));
        await Ask(WebMethod.Post, "coin_products/purchase_and_use?product_identifier=letter_reveal_powerup");
        await SolveCrossword();
        Assert.Empty(await WonBadges());
        _time.Advance(TimeSpan.FromDays(1));
        await _phone.Return();
        await SolveCrossword();
        Assert.Equal([6], await WonBadges());
        Assert.Equal(2, (await Scores())[13].Score);

        for (var first = 0; first < 3; first++, _time.Advance(TimeSpan.FromDays(1)))
        {
            await _phone.Return();
            await Ask(WebMethod.Get, "word_search");
            await Ask(WebMethod.Put, $"word_search?puzzle_id=first_{first}");
        }
        // A month with twelve of them lies ahead.
        _time.Advance(TimeSpan.FromDays(32.5 - _time.GetUtcNow().Day));
        for (var day = 0; day < 12; day++, _time.Advance(TimeSpan.FromDays(1)))
        {
            await _phone.Return();
            Assert.Equal([6], await WonBadges());
            await Ask(WebMethod.Get, "word_search");
            await Ask(WebMethod.Put, $"word_search?puzzle_id={GameDay.Of(_time.GetUtcNow()):yyyyMMdd}");
        }
        Assert.Equal([7, 6], await WonBadges());
    }

    private async Task SolveCrossword()
    {
        await Ask(WebMethod.Post, "user_puzzles/fetch");
        _time.Advance(TimeSpan.FromMinutes(1));
        await Ask(WebMethod.Post, "user_puzzles/complete?spent_time=60");
    }

    /// <summary>For what doesn't answer in JSON.</summary>
    private Task Ask(WebMethod method, string path) =>
        _phone.Await(_phone.Client.RequestString($"hqx/{path}", method, (string?)null));

    private async Task<List<int>> WonBadges()
    {
        var (_, told) = await _phone.Ask(WebMethod.Get, $"hqx/badges?user_id={_ann.Value}");
        return [.. ((JArray)told.badges).Select(badge => (int)badge["badge_id"]!)];
    }

    private void Play(Call call, Random chance, int? points = null)
    {
        string[] words = points is null
            ? [.. Enumerable.Range(0, chance.Next(1, 4)).Select(_ => new string('A', chance.Next(2, 10)))]
            : ["AA"];
        var play = new PlayerRecord.Play(
            new HqxId(1001),
            1,
            call.Unix,
            points ?? chance.Next(4, 60),
            words,
            points ?? chance.Next(1, 8),
            new Squares(0, 0, 0, points ?? chance.Next(0, 2)),
            ""
        );
        call.Data.Run(
            $"""
            insert into plays values (
                {_ann.Value}, 1001, 1, {play.Time}, {play.Points}, {string.Join(
                ',',
                words
            )}, {play.Tiles}, 0, 0, 0, {play.Squares.Tw}, ''
            )
            """
        );
        call.Tell(new PlayNoted(_ann, play));
    }

    private async Task<Dictionary<int, (int Score, int Moves)>> Scores()
    {
        long moves = 0;
        _backend.Do(call => moves = call.Data.Number($"select count(*) from plays where player = {_ann.Value}") ?? 0);
        var (_, told) = await _phone.Ask(WebMethod.Get, "hqx/users/achievements");
        return ((IEnumerable<dynamic>)told.achievements).ToDictionary(
            one => (int)one.id,
            one => ((int)one.cumulative_score, (int)moves)
        );
    }

    /// <summary>Besides the season's first prize, which waits for everybody.</summary>
    private async Task<List<(long Id, string Type, int? Tier)>> Waiting()
    {
        var (_, inventory) = await _phone.Ask(WebMethod.Get, "hqx/inventory_items");
        return
        [
            .. ((IEnumerable<dynamic>)inventory.claimable_items)
                .Select(one => ((long)one.id, (string)one.data.claim_type, (int?)one.data.achievement_tier_index))
                .Where(static one => one.Item2 != "season_pass"),
        ];
    }

    private async Task Claim(params long[] ids)
    {
        var claim = new { claimable_ids = string.Join(',', ids) };
        Assert.Equal(200, (await _phone.Ask(WebMethod.Post, "hqx/inventory_items/extended_claim", claim)).Status);
    }

    private async Task<(int, int, int)> Level()
    {
        var (_, data) = await _phone.Ask(WebMethod.Get, "hqx/user_data");
        return ((int)data.level, (int)data.xp_for_current_level, (int)data.xp_to_next_level);
    }
}
