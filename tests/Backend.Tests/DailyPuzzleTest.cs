using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;
using BackendClubs = Lexaloo.Backend.Clubs;

namespace Lexaloo.Tests;

public sealed class DailyPuzzleTest : IAsyncLifetime
{
    private const string Games = "hqx/guilds_daily_puzzle/games";

    private readonly ManualTime _time = new();
    private readonly LocalBackend _backend;
    private readonly Phone _ann;
    private HqxId _annsId;

    public DailyPuzzleTest()
    {
        _backend = LocalBackend.Start(new BackendOptions { Clock = _time, Content = TestContent.Backend });
        _ann = new Phone(_backend);
        // Until a Monday.
        _time.Advance(GameDay.WeekOf(_time.GetUtcNow()).AddDays(7).AddHours(3) - _time.GetUtcNow());
    }

    public async ValueTask InitializeAsync() => _annsId = new HqxId(await _ann.Play());

    public ValueTask DisposeAsync()
    {
        _ann.Dispose();
        _backend.Dispose();
        return ValueTask.CompletedTask;
    }

    [Fact]
    public async Task A_week_of_solved_puzzles_brings_gifts_once_and_a_missed_day_ends_it()
    {
        JoinClub();
        for (var day = 1; day <= 7; day++)
        {
            var game = await Open();
            var (status, answer) = await Guess(0, Word(game));
            Assert.Equal((200, "win"), (status, (string?)answer["data"]!["state"]));
            // The answer was lost.
            Assert.True(JToken.DeepEquals(answer, (await Guess(0, Word(game))).Answer));
            var streaks = answer["user_streak_data"]!;
            Assert.Equal((day, day), ((int)streaks["weekly_streak"]!, (int)streaks["long_term_streak"]!));
            Assert.Equal(day is 5 or 7, streaks["weekly_streak_rewards"] is not null);
            Assert.Equal(day == 7, streaks["long_term_streak_rewards"] is not null);
            await NextDay();
        }
        // Three stars a day, and what the fifth and seventh day bring.
        Assert.Equal(7 * 10 + 5 + 10, Count("clubs_coin"));
        await NextDay();
        var next = await Guess(0, Word(await Open()));
        Assert.Equal(1, (int)next.Answer["user_streak_data"]!["long_term_streak"]!);
    }

    [Fact]
    public async Task A_lost_puzzle_goes_on_with_a_row_that_is_bought_and_keeps_the_streak()
    {
        await Guess(0, Word(await Open()));
        await NextDay();
        var game = await Open();
        var wrong = Word(game) == "STARE" ? "CLOUD" : "STARE";
        Assert.Equal(400, (await Guess(0, "XQZZY")).Status);
        for (var row = 0; row < 6; row++)
            Assert.Equal(200, (await Guess(row, wrong)).Status);
        var refused = await Guess(6, Word(game));
        Assert.Equal(
            (400, "loss", 1),
            (refused.Status, (string?)refused.Answer["data"]!["state"], (int)refused.Answer["data"]!["streak"]!)
        );

        _backend.Do(call => call.Feature<Wallet>().Give(call, _annsId, "news_first_month", "test"));
        var coins = Count(Wallet.Coins);
        for (var times = 0; times < 2; times++)
        {
            var (status, more) = await _ann.Ask(WebMethod.Post, $"{Games}/desperate_buy");
            Assert.Equal((200, 7), ((int)status, (int)((JToken)more)["data"]!["board"]!["guesses"]!));
        }
        Assert.Equal(coins - 30, Count(Wallet.Coins));
        var won = await Guess(6, Word(game));
        Assert.Equal(2, (int)won.Answer["user_streak_data"]!["long_term_streak"]!);
        Assert.Null(won.Answer["data"]!["rewards"]);
        await NextDay();
        Assert.Equal(410, (await Guess(7, Word(game))).Status);
    }

    [Fact]
    public async Task A_row_of_a_puzzle_that_was_opened_in_its_day_counts_for_it_within_a_week()
    {
        JoinClub();
        var (first, ends) = await OpenDay();
        await NextDay();
        Assert.Equal(410, (await Guess(0, first)).Status);
        var (second, _) = await OpenDay();
        for (var times = 0; times < 2; times++)
        {
            var late = await Guess(0, first, ends);
            Assert.Equal((200, "win", ends), (late.Status, (string?)late.Answer["data"]!["state"], EndOf(late.Answer)));
        }
        Assert.Equal(10, Count("clubs_coin"));
        var now = await Guess(0, second);
        Assert.Equal((200, 2), (now.Status, (int)now.Answer["user_streak_data"]!["long_term_streak"]!));

        await NextDay();
        var (third, end) = await OpenDay();
        _time.Advance(TimeSpan.FromDays(8));
        await _ann.Return();
        Assert.Equal(404, (await Guess(0, third, end)).Status);
        // That one was never seen in its day.
        Assert.Equal(404, (await Guess(0, third, end + 86400)).Status);
    }

    [Fact]
    public async Task What_a_streak_brings_comes_once_though_a_late_puzzle_lets_another_day_reach_it()
    {
        JoinClub();
        var days = new List<(string Word, int End)>();
        for (var day = 0; day < 6; day++)
        {
            days.Add(await OpenDay());
            // All but the first are solved on their days.
            if (day > 0)
                await Guess(0, days[day].Word);
            await NextDay();
        }
        foreach (var (word, end) in new[] { days[0], days[4] })
            Assert.Equal(200, (await Guess(0, word, end)).Status);
        await Guess(0, (await OpenDay()).Word);
        Assert.Equal(7 * 10 + 5 + 10, Count("clubs_coin"));
    }

    [Fact]
    public async Task Foresight_names_letters_that_are_nowhere_and_costs_one_each()
    {
        _backend.Do(call => call.Feature<Wallet>().Give(call, _annsId, "lxo3_foresight_powerup_ftue", "test"));
        var word = Word(await Open());
        for (var use = 0; use < 2; use++)
        {
            var (status, answer) = await _ann.Ask(WebMethod.Post, $"{Games}/use_powerup", new { type = "foresight" });
            Assert.Equal(200, (int)status);
            var letters = (string)((JToken)answer)["data"]!["data"]!;
            Assert.Equal((3, false), (letters.Length, letters.Any(word.Contains)));
        }
        Assert.Equal(
            400,
            (int)(await _ann.Ask(WebMethod.Post, $"{Games}/use_powerup", new { type = "foresight" })).Item1
        );
        Assert.Equal(1, Count("lxo3_foresight_powerup"));
    }

    [Theory]
    [InlineData(false, 5)]
    [InlineData(true, 0)]
    public async Task Whoever_has_played_brings_something_into_his_first_club_unless_he_founds_it(
        bool isFounder,
        int trophies
    )
    {
        await Guess(0, Word(await Open()));
        JoinClub(isFounder);
        for (var times = 0; times < 2; times++)
        {
            Assert.Equal(trophies, Count("clubs_coin"));
            _backend.Do(call =>
                BackendClubs.Leave(call, BackendClubs.FindOf(call, _annsId)!, _annsId, isRemoved: false)
            );
            JoinClub(isFounder: false);
        }
        Assert.Equal(trophies, Count("clubs_coin"));
    }

    private static string Word(JToken game) => (string)game["data"]!["board"]!["winning_word"]!;

    private async Task<JToken> Open() => (JToken)(await _ann.Ask(WebMethod.Post, Games)).Item2;

    private static int EndOf(JToken game) => (int)game["data"]!["ends_at"]!;

    private async Task<(string Word, int End)> OpenDay()
    {
        var game = await Open();
        return (Word(game), EndOf(game));
    }

    private async Task<(int Status, JToken Answer)> Guess(int index, string word, int? end = null)
    {
        var (status, answer) = await _ann.Ask(
            WebMethod.Post,
            $"{Games}/move",
            new
            {
                index,
                data = word,
                type = "move",
                ends_at = end,
            }
        );
        return ((int)status, (JToken)answer);
    }

    private async Task NextDay()
    {
        _time.Advance(TimeSpan.FromDays(1));
        await _ann.Return();
    }

    private int Count(string product)
    {
        var count = 0;
        _backend.Do(call => count = call.Feature<Wallet>().Count(call, _annsId, product));
        return count;
    }

    private void JoinClub(bool isFounder = true) =>
        _backend.Do(call =>
        {
            var club = BackendClubs.Found(
                call,
                "Bees",
                new() { InviteStatus = new(GuildInviteStatus.Open) },
                "bee",
                "ZZ"
            );
            BackendClubs.Join(call, club, _annsId, isFounder);
        });
}
