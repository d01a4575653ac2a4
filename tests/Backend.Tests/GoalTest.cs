using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

public sealed class GoalTest : OnePlayerTest
{
    private const string ClubGoal = "club_collect_x_trophies_goal";
    private const string Personal = "hqx/users/challenges?only_personal_challenges=true";

    /// <summary>Two moves: HAT for 24 with the T laid on a blank's place, then QUIET with TO and AT for 15.</summary>
    [Theory]
    [InlineData(ChallengeGoalType.AnyBonusTile, null, 5)]
    [InlineData(ChallengeGoalType.ClassicGameMoves, null, 2)]
    [InlineData(ChallengeGoalType.GreaterThanPoint, "15", 2)]
    [InlineData(ChallengeGoalType.GreaterThanPoint, "16", 1)]
    [InlineData(ChallengeGoalType.Jqxz, null, 1)]
    [InlineData(ChallengeGoalType.MultipleWordsInTurn, "2", 1)]
    [InlineData(ChallengeGoalType.PlayConsonants, null, 4)]
    [InlineData(ChallengeGoalType.PlayVowels, null, 4)]
    [InlineData(ChallengeGoalType.PlaySpecificLetters, "T", 2)]
    [InlineData(ChallengeGoalType.PlayLettersFromWord, "TATTOO", 3)]
    [InlineData(ChallengeGoalType.PlayWordsWithLetterNTimes, "T,1", 4)]
    [InlineData(ChallengeGoalType.PlayWordsWithLetterNTimes, "T,2", 0)]
    [InlineData(ChallengeGoalType.UseConsumable, "550", 1)]
    [InlineData(ChallengeGoalType.UseConsumable, "575", 0)]
    [InlineData(ChallengeGoalType.PlayWordsEndingWithLetters, "T", 3)]
    [InlineData(ChallengeGoalType.PlayWordsStartingWithLetters, "A", 1)]
    [InlineData(ChallengeGoalType.Points, null, 39)]
    [InlineData(ChallengeGoalType.TwoLetter, null, 2)]
    [InlineData(ChallengeGoalType.WordLength, "3", 1)]
    [InlineData(ChallengeGoalType.WordsPlayed, null, 4)]
    [InlineData(ChallengeGoalType.UseMultipleConsumable, "any", 1)]
    public void Each_kind_of_goal_counts_what_it_names(ChallengeGoalType type, string? subtype, int count) =>
        _backend.Do(call =>
        {
            Play(call, 24, "HAT", "HAT", bonus: 1);
            Play(call, 15, "QUIET,TO,AT", "QUIET", bonus: 4);
            call.Feature<Wallet>().Give(call, _ann, "lxo2_hindsight_ftue", "gift");
            call.Feature<Wallet>().Take(call, _ann, "hindsight_product", 1, "use");
            var facts = new GoalFacts(call, _ann, call.Now, call.Now.AddHours(1));
            Assert.Equal(count, facts.Count(new Goal(type, subtype, 1, 1)));
            Assert.Equal(
                0,
                new GoalFacts(call, _ann, call.Now.AddHours(1), call.Now.AddHours(2)).Count(
                    new Goal(type, subtype, 1, 1)
                )
            );
        });

    [Fact]
    public async Task Puzzles_new_games_and_claims_count_too()
    {
        var day = GameDay.Of(_time.GetUtcNow());
        await Solve(WebMethod.Get, "word_search");
        await Solve(WebMethod.Put, "word_search?puzzle_id=first_0");
        await Solve(WebMethod.Post, "user_puzzles/fetch");
        _time.Advance(TimeSpan.FromMinutes(2));
        await Solve(WebMethod.Post, "user_puzzles/complete?spent_time=60");
        foreach (var how in new[] { "DiscoverPlayingNow", "OneClickPmm", "Rematch" })
            await _phone.Ask(WebMethod.Post, "hqx/games", new { create_type = how, opponent_id = 1001 });
        // The week's guest begins, also when she goes on with him.
        await GoOnWithGuest();
        // This one her client has begun by itself.
        using var other = new Phone(_backend);
        await _phone.Ask(
            WebMethod.Post,
            "hqx/games",
            new { create_type = "Rematch", opponent_id = await other.Play() }
        );
        Assert.Equal(
            (2, 1, 4, 1, 2, 2),
            (
                Count(ChallengeGoalType.CasualGames),
                Count(ChallengeGoalType.WordSearchGamesComplete),
                Count(ChallengeGoalType.NewGamesCreated),
                Count(ChallengeGoalType.NewPeople),
                Count(ChallengeGoalType.DiscoverGamesCreated),
                Count(ChallengeGoalType.RematchGamesCreated)
            )
        );
        Reach();
        var before = Count(ChallengeGoalType.ClaimPersonalDailyGoals);
        var ids = string.Join(',', (await Waiting()).Select(static item => item["id"]));
        await _phone.Ask(WebMethod.Post, "hqx/inventory_items/claim", new { claimable_ids = ids });
        Assert.Equal(3, Count(ChallengeGoalType.ClaimPersonalDailyGoals) - before);

        int Count(ChallengeGoalType type)
        {
            var count = 0;
            _backend.Do(call => count = new GoalFacts(call, _ann, day, day.AddDays(1)).Count(new(type, null, 1, 1)));
            return count;
        }

        // Puzzles don't answer in JSON.
        Task Solve(WebMethod method, string path) =>
            _phone.Await(_phone.Client.RequestString($"hqx/{path}", method, (string?)null));
    }

    [Fact]
    public async Task Every_day_and_week_to_come_has_goals_of_known_kinds()
    {
        for (var day = 0; day < 40; day++, _time.Advance(TimeSpan.FromDays(1)))
        {
            if (day % 5 == 0)
                await _phone.Return();
            var (_, answer) = await _phone.Ask(WebMethod.Get, Personal);
            var goals = ((JArray)answer.challenges)
                .SelectMany(challenge => challenge["progress"] ?? new JArray())
                .ToList();
            // Those of the weekend come on top of what each day, week and season has.
            var isWeekend = GameDay.Of(_time.GetUtcNow()).DayOfWeek is DayOfWeek.Saturday or DayOfWeek.Sunday;
            Assert.Equal(3 + 1 + 4 + 3 + 3 + 4 + (isWeekend ? 2 : 0), goals.Count);
            Assert.All(goals, goal => Assert.Equal("0", $"{goal["progress"]}"));
        }
        var (_, future) = await _phone.Ask(
            WebMethod.Get,
            "hqx/users/challenges?future_challenge_types=PersonalDailyGoalChallenge,PersonalWeeklyChallenge"
        );
        Assert.Equal(7 + 1, ((JArray)future.challenges).Count);
    }

    [Fact]
    public async Task A_goal_brings_its_keys_once_and_keeps_the_streak()
    {
        for (var day = 1; day <= 8; day++)
        {
            Reach();
            Reach();
            var waiting = await Waiting();
            Assert.NotEmpty(waiting);
            var ids = string.Join(',', waiting.Select(item => item["id"]));
            for (var claims = 0; claims < 2; claims++)
                await _phone.Ask(WebMethod.Post, "hqx/inventory_items/claim", new { claimable_ids = ids });
            // So many claims have reached the first goal of the season.
            Assert.Equal(day == 5 ? 1 : 0, (await Waiting()).Count);
            Assert.Equal(day, await Streak());
            _time.Advance(TimeSpan.FromDays(1));
            await _phone.Return();
        }
        // Eight days of 70 in two weeks of 180, 100 for the seventh, the weekend's, some for
        // daily boards in both weeks, and the season's.
        Assert.Equal(8 * 70 + 2 * 180 + 100 + 60 + 50 + 10 + 20, Keys());
        Assert.Equal(8, await Streak());
        _time.Advance(TimeSpan.FromDays(1));
        Assert.Equal(0, await Streak());
    }

    [Fact]
    public async Task Members_of_a_club_win_trophies_for_some_of_the_keys()
    {
        _backend.Do(call => Clubs.Join(call, Clubs.All(call)[0], _ann));
        for (var day = 0; day < 7 && await FindTrophyGoal() is null; day++)
        {
            _time.Advance(TimeSpan.FromDays(1));
            await _phone.Return();
        }
        Assert.False((bool)(await FindTrophyGoal())!["completed"]!);
        _backend.Do(call => Clubs.AddTrophies(call, _ann, "a good word", 20));
        Assert.True((bool)(await FindTrophyGoal())!["completed"]!);
        Assert.Single(await Waiting());
        _backend.Do(call => Clubs.Leave(call, Clubs.FindOf(call, _ann)!, _ann, isRemoved: true));
        Assert.True((bool)(await FindTrophyGoal())!["completed"]!);

        async Task<JToken?> FindTrophyGoal() =>
            (await Find("PersonalDailyGoalChallenge"))["progress"]!.FirstOrDefault(goal =>
                $"{goal["type"]}" == ClubGoal
            );
    }

    [Fact]
    public async Task Who_leaves_his_club_is_told_at_once_what_he_does_instead_of_its_goals()
    {
        _backend.Do(call => Clubs.Join(call, Clubs.All(call)[0], _ann));
        await AwaitDayOf(ClubGoal);
        using var ear = new Ear(_backend);
        await ear.LogIn(_phone);
        _backend.Do(call => Clubs.Leave(call, Clubs.FindOf(call, _ann)!, _ann, isRemoved: false)).Finish();
        string? told;
        do told = await ear.Hear();
        while (told?.Contains("PersonalDailyGoalChallenge", StringComparison.Ordinal) == false);
        Assert.DoesNotContain(ClubGoal, told!, StringComparison.Ordinal);
    }

    [Fact]
    public async Task Who_goes_on_with_the_weeks_guest_is_told_at_once_that_it_counts()
    {
        await AwaitDayOf("rematch_games_created");
        using var ear = new Ear(_backend);
        await ear.LogIn(_phone);
        await GoOnWithGuest();
        string? told;
        do told = await ear.Hear();
        while (told?.Contains("goal-completion", StringComparison.Ordinal) == false);
        Assert.NotNull(told);
    }

    [Fact]
    public async Task New_opponents_are_a_goal_for_who_had_some_left_in_the_morning()
    {
        while (await CountGoals("solo_series_tier_unlock_goal") == 0)
        {
            _time.Advance(TimeSpan.FromDays(1));
            await _phone.Return();
        }
        var morning = GameDay.Of(_time.GetUtcNow());
        Beat(morning.AddMinutes(1));
        Assert.Equal(1, await CountGoals("solo_series_tier_unlock_goal"));
        Beat(morning.AddMinutes(-1));
        Assert.Equal(0, await CountGoals("solo_series_tier_unlock_goal"));

        async Task<int> CountGoals(string type) =>
            (await Find("PersonalDailyGoalChallenge"))["progress"]!.Count(goal => $"{goal["type"]}" == type);

        void Beat(DateTimeOffset time) =>
            _backend.Do(call =>
            {
                call.Data.Run($"delete from solo_games");
                var game = 0;
                foreach (var sequence in SoloCalendar.Find(call, morning, morning))
                    for (var goal = 0; goal < sequence.Theme.Opponents.Length; goal++)
                        call.Data.Run(
                            $"""
                            insert into solo_games (game, player, sequence, goal, ended, is_won)
                            values ({++game}, {_ann.Value}, {sequence.Id}, {goal}, {time.ToUnixTimeSeconds()}, 1)
                            """
                        );
            });
    }

    [Fact]
    public async Task Keys_that_nobody_claims_come_when_the_day_ends()
    {
        Reach();
        Assert.Equal(7, (await Waiting()).Count);
        _time.Advance(TimeSpan.FromDays(1));
        Assert.Equal(4, (await Waiting()).Count);
        Assert.Equal((70, 1), (Keys(), await Streak()));
    }

    [Fact]
    public async Task Keys_of_a_seasons_last_day_count_for_that_season()
    {
        var end = Seasons.StartOf(_time.GetUtcNow()) + Seasons.Length;
        _time.Advance(end.AddHours(-1) - _time.GetUtcNow());
        await _phone.Return();
        Reach();
        await Waiting();
        _time.Advance(TimeSpan.FromDays(2));
        await _phone.Return();
        Assert.Equal((0, 0, 30), await Season());
        Assert.NotEqual(0, Keys());
    }

    [Fact]
    public async Task Whoever_buys_the_gold_pass_has_a_goal_more_that_counts_since_the_morning()
    {
        Reach();
        Assert.Equal(7, (await Waiting()).Count);
        Assert.True((bool)(await Find("PersonalPremiumDailyChallenge"))["progress"]![0]!["completed"]!);
        _backend.Do(call => call.Feature<Wallet>().Give(call, _ann, "lxo_vip_pass", "bought"));
        Assert.Equal(8, (await Waiting()).Count);
        _time.Advance(TimeSpan.FromDays(1));
        Assert.Equal(70 + 30, Keys());
    }

    [Fact]
    public async Task A_gold_pass_that_is_confirmed_the_next_day_has_the_golden_goals_of_both_days()
    {
        Reach();
        var ordered = _time.GetUtcNow();
        _time.Advance(TimeSpan.FromDays(1));
        await _phone.Return();
        Reach();
        var (waiting, keys) = ((await Waiting()).Count, Keys());
        _backend.Do(call => call.Feature<Wallet>().Give(call, _ann, "lxo_vip_pass", "bought", ordered));
        Assert.Equal((waiting + 1, keys + 30), ((await Waiting()).Count, Keys()));
    }

    [Fact]
    public async Task Keys_open_one_level_after_the_other()
    {
        Assert.Equal((0, 0, 30), await Season());
        _backend.Do(call => call.Feature<Wallet>().Give(call, _ann, "goal_keys_50", "gift"));
        Assert.Equal((1, 20, 30), await Season());
        for (var gift = 0; gift < 30; gift++)
            _backend.Do(call => call.Feature<Wallet>().Give(call, _ann, "goal_streak_keys", $"gift {gift}"));
        Assert.Equal((39, 0, 0), await Season());
    }

    [Fact]
    public async Task A_badge_is_told_once_though_its_goals_are_reached_each_day()
    {
        var told = new List<int>();
        for (var day = 0; day < 2; day++, _time.Advance(TimeSpan.FromDays(1)))
        {
            await _phone.Return();
            using var line = new Ear(_backend);
            await line.LogIn(_phone);
            Reach().Finish();
            // A note of her own comes after all that was told before.
            await _phone.Ask(
                WebMethod.Post,
                "conversation/message",
                new { id = $"personal_inbox_{Accounts.PidOf(_ann)}", text = $$"""{"id":"{{day}}"}""" }
            );
            var badges = 0;
            while (await line.Hear() is { } news && !news.Contains("hqx|inbox", StringComparison.Ordinal))
                badges += news.Contains("\"award\":{", StringComparison.Ordinal) ? 1 : 0;
            told.Add(badges);
        }
        // That of the day, and that of the week.
        Assert.Equal([2, 0], told);
    }

    private Call Reach() =>
        _backend.Do(call =>
        {
            for (var plays = 0; plays < 20; plays++)
                Play(call, 150, "AE,AE,SE,SE,ABCD,ABC,ABCDE,ABCDEF,ABCDEFG,TEE", "ASTREPIANOGQF", bonus: 5);
            foreach (var kind in GoalDeeds.Kinds.Except([ChallengeGoalType.ClaimPersonalDailyGoals]))
                call.Data.Run(
                    $"""
                    insert or replace into goal_deeds
                    values ({_ann.Value}, {GameDay.Of(call.Now).ToUnixTimeSeconds()}, {(int)kind}, 20)
                    """
                );
            call.Data.Run(
                $"insert or replace into daily_words values ({_ann.Value}, {GameDay.Of(call.Now).ToUnixTimeSeconds()}, 0, 150)"
            );
            call.Feature<Wallet>().Give(call, _ann, "lxo2_hindsight_ftue", $"gift {call.Unix}");
            call.Feature<Wallet>().Take(call, _ann, "hindsight_product", 1, $"use {call.Unix} {call.Chance.Next()}");
        });

    private void Play(Call call, int points, string words, string letters, int bonus) =>
        call.Data.Run(
            $"""
            insert into plays values (
                {_ann.Value}, 1001, 1, {call.Unix}, {points}, {words}, {letters.Length}, {bonus}, 0, 0, 0, {letters}
            )
            """
        );

    private int Keys()
    {
        long keys = 0;
        _backend.Do(call => keys = call.Data.Number($"select sum(keys) from season_keys") ?? 0);
        return (int)keys;
    }

    private async Task<List<JToken>> Waiting() =>
        [
            .. ((JArray)(await _phone.Ask(WebMethod.Get, "hqx/inventory_items")).Answer.claimable_items).Where(item =>
                $"{item["data"]!["claim_type"]}" == "personal_goals"
            ),
        ];

    private async Task<int> Streak() =>
        (int)(await Find("PersonalDailyGoalChallenge"))["daily_goal_streaks"]!["current_streak"]!;

    private async Task<(int, int, int)> Season()
    {
        var season = await Find("SeasonPassDooberEventChallenge");
        return ((int)season["level"]!, (int)season["level_progress"]!, (int)season["level_target"]!);
    }

    /// <summary>On which that is one of the day's goals.</summary>
    private async Task AwaitDayOf(string goal)
    {
        while (!$"{await Find("PersonalDailyGoalChallenge")}".Contains(goal, StringComparison.Ordinal))
        {
            _time.Advance(TimeSpan.FromDays(1));
            await _phone.Return();
        }
    }

    /// <summary>He begins, though she has asked for it.</summary>
    private Task GoOnWithGuest() =>
        _phone.Ask(
            WebMethod.Post,
            "hqx/games",
            new
            {
                create_type = "Rematch",
                opponent_id = 1001,
                swap_creator = true,
            }
        );

    private async Task<JToken> Find(string type) =>
        ((JArray)(await _phone.Ask(WebMethod.Get, Personal)).Answer.challenges).Single(found =>
            $"{found["type"]}" == type
        );
}
