/*
 * Checks that goals and achievements can be reached by the player who gets them. One test switches
 * features off and walks through four weeks of challenges on a clock it moves by hand; one follows
 * the crossword achievement through the languages; one compares the letters that goals ask for
 * with the tiles of each language's alphabet. The first two ask a running backend through a phone,
 * the third only reads settings and content files.
 */
using System.Text.RegularExpressions;
using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

/// <summary>Nobody is asked for what he can't do.</summary>
public sealed partial class PossibleGoalsTest
{
    private static readonly string[] Languages = ["en", "de", "fr", "es", "it", "pt"];

    [Fact]
    public async Task Whatever_is_switched_off_each_day_and_week_has_goals_enough_and_none_for_that()
    {
        var time = new ManualTime();
        var content = TestContent.With(
            ("lxo3_daily_challenge", "feature_enabled", "false"),
            ("lxo3_guilds", "enabled", "false"),
            ("lxo3_solo_series_behavior", "solo_series_enabled", "false"),
            ("lxo3_word_wheel", "enabled", "false")
        );
        using var backend = LocalBackend.Start(new BackendOptions { Clock = time, Content = content });
        using var phone = new Phone(backend);
        var ann = new HqxId(await phone.Play());
        // Ann is in a club, so only the switched-off setting can be what keeps club goals away
        // from her.
        backend.Do(call => Clubs.Join(call, Clubs.All(call)[0], ann));
        // The clock moves only between rounds, so a round sees one unchanging day. 29 rounds cover
        // four whole weeks and the day after.
        for (var day = 0; day < 29; day++, time.Advance(TimeSpan.FromDays(1)))
        {
            await phone.Return();
            var (_, answer) = await phone.Ask(WebMethod.Get, "hqx/users/challenges?only_personal_challenges=true");
            // Maps a challenge's type to the types of its goals, with an empty list where progress
            // is absent. An unknown type yields an empty sequence, on which Single below throws,
            // so each expected challenge must be there exactly once.
            var goals = ((JArray)answer.challenges).ToLookup(
                static challenge => $"{challenge["type"]}",
                static challenge => challenge["progress"]?.Select(static goal => $"{goal["type"]}").ToList() ?? []
            );
            Assert.DoesNotContain("PersonalSoloChallenge", goals.Select(static one => one.Key));
            Assert.Equal(4, goals["PersonalWeeklyChallenge"].Single().Count);
            string[] today =
            [
                .. goals["PersonalDailyGoalChallenge"].Single(),
                .. goals["PersonalPremiumDailyChallenge"].Single(),
            ];
            // Both daily challenges are counted together: a goal that appears in both would leave
            // fewer than four distinct ones.
            Assert.Equal(4, today.Distinct().Count());
            Assert.DoesNotMatch(
                "club|solo|daily_board",
                string.Join(' ', goals.SelectMany(static one => one).SelectMany(static one => one))
            );
        }
    }

    [Fact]
    public async Task An_achievement_for_puzzles_is_there_for_those_who_have_them_and_who_has_begun_it()
    {
        using var backend = LocalBackend.Start(new BackendOptions { Content = TestContent.Backend });
        using var phone = new Phone(backend);
        var ann = new HqxId(await phone.Play());
        foreach (var language in Languages)
        {
            await phone.Ask(WebMethod.Put, "hqx/update", new { locale = language });
            Assert.Equal(language == "en", await HasCrosswords());
        }
        // The locale is still "pt", the last of the loop, where the achievement was just found
        // absent. Having begun it is therefore the only thing that can bring it back.
        backend.Do(call => call.Tell(new Achieved(ann, AchievementFact.Crosswords)));
        Assert.True(await HasCrosswords());

        async Task<bool> HasCrosswords()
        {
            // Finds the achievement by what it counts, so the test holds no id. Single also
            // demands that only one achievement counts crosswords.
            var crosswords = TestContent
                .Backend.Rows<Achievement>()
                .Single(one => one.Counts == AchievementFact.Crosswords);
            var (_, told) = await phone.Ask(WebMethod.Get, "hqx/users/achievements");
            return ((JArray)told.achievements).Any(one => (int)one["id"]! == crosswords.Id);
        }
    }

    [Theory]
    [MemberData(nameof(AllLanguages))]
    public void Goals_ask_for_letters_that_the_language_has(string language)
    {
        // The bag maps a letter to the number of its tiles in the classic game.
        var alphabet = JObject.Parse(Read($"content/alphabets/alphabet_{language}.json"));
        var bag = alphabet["playLetters"]!.ToDictionary(
            static one => $"{one["text"]}"[0],
            static one => (int)one["count_classic"]!
        );
        var goals = TestContent.Backend.Settings.Where(static row =>
            row.Key.Contains("GoalsOf", StringComparison.Ordinal)
        );
        var asked = goals
            .SelectMany(static row => LettersOfGoal().Matches(row.Value))
            .Select(static match => match.Groups[1].Value);
        var named = NamedLetter()
            .Matches(Read($"assets/texts/{language}/goals/Goals.txt"))
            .Select(static match => match.Value);
        // A goal may ask for a letter no more often than the bag holds it, so "EE" would need two
        // E tiles. A letter the language lacks counts as 0 and fails, because the lower bound is
        // 1.
        Assert.All(asked.Concat(named), letters =>
            Assert.All(letters.CountBy(static letter => letter), one =>
                Assert.InRange(one.Value, 1, bag.GetValueOrDefault(one.Key))
            )
        );
    }

    public static TheoryData<string> AllLanguages => [.. Languages];

    private static string Read(string file) => File.ReadAllText(Path.Combine(Repository.Root, file));

    /// <summary>"S" in "PlaySpecificLetters:S*2", "E" in "PlayWordsWithLetterNTimes:E,2*1".</summary>
    [GeneratedRegex(@":(\p{Lu}+)\b")]
    private static partial Regex LettersOfGoal();

    /// <summary>The goal for rare letters names them itself.</summary>
    [GeneratedRegex(@"(?<=jqxz.*: .*)\b\p{Lu}\b")]
    private static partial Regex NamedLetter();
}
