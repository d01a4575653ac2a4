/*
 * Asks a local back end, through one simulated phone, for dictionary entries and for the
 * frequencies of words, and checks the answers against the test content. InitializeAsync has to
 * run first, since it creates Ann's account and leaves the phone logged in for the requests that
 * follow. Most tests only read; the one on top scorers writes rows to word_scores through
 * _backend.Do and reads the result back over HTTP with BestOf. xUnit makes a new instance for each
 * test case, so each one starts a back end of its own.
 */
using System.IO.Compression;
using Brisko.Core.Net;
using Lexaloo.Backend;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

public sealed class MeaningsTest : IAsyncLifetime
{
    private readonly LocalBackend _backend = LocalBackend.Start(
        new BackendOptions { Clock = new ManualTime(), Content = TestContent.Backend }
    );
    private readonly Phone _ann;
    private int _annsId;

    /// <summary>
    /// A field initializer can't read another instance field, so the phone, which needs the address
    /// of the running back end, is made here.
    /// </summary>
    public MeaningsTest() => _ann = new Phone(_backend);

    public async ValueTask InitializeAsync() => _annsId = await _ann.Play();

    public ValueTask DisposeAsync()
    {
        _ann.Dispose();
        _backend.Dispose();
        return ValueTask.CompletedTask;
    }

    [Theory]
    [InlineData("FLOAT", "float", "floʊt", "verb noun", "be in motion due to some air or water current")]
    [InlineData("garden", "garden", "ˈɡɑrdən", "noun verb adjective", "a plot of ground where plants are cultivated")]
    [InlineData("COMPUTERS", "computer", "kəmˈpjutər", "noun", "a machine for performing calculations automatically")]
    [InlineData("GEESE", "goose", "ɡus", "noun", "web-footed long-necked")]
    [InlineData("SLEPT", "sleep", "slip", "verb", "be asleep")]
    [InlineData("LEAVES", "leaves", "livz", "verb noun", "go away from a place")]
    [InlineData("SAGES", "sage", "seɪdʒ", "noun", "a mentor in spiritual")]
    [InlineData("TACO", "taco", "ˈtɑkoʊ", "noun", "a tortilla rolled cupped around a filling")]
    // Known as a name first of all.
    [InlineData("BAILEY", "Bailey", "ˈbeɪli", "noun", "the outer courtyard of a castle")]
    [InlineData("ATE", "eat", "it", "verb", "take in solid food")]
    [InlineData("THEY", "they", "ðeɪ", "pronoun", "")]
    [InlineData("AA", "aa", "", "noun", "a dry form of lava")]
    [InlineData("ZZZ", "zzz", "", "", "")]
    [InlineData("XYZZY", "", "", "", "")]
    [InlineData("'; drop table word_scores; --", "", "", "", "")]
    [InlineData("<b>MÄUSE</b>", "", "", "", "")]
    public async Task A_word_brings_its_entry(string word, string head, string sound, string parts, string first)
    {
        // Escaping keeps spaces, semicolons and angle brackets inside the one query value, so the
        // odd words reach the dictionary whole.
        var (status, entry) = await _ann.Ask(WebMethod.Get, $"hqx/dictionary?word={Uri.EscapeDataString(word)}");

        // An unknown word is no error: XYZZY gets 200 too, with an empty head, an empty sound and
        // no definitions.
        Assert.Equal(200, status);
        // The property names are the parts of speech, and their order counts: FLOAT has to give
        // the verb before the noun.
        var definitions = ((JObject)entry.definitions).Properties().ToList();
        Assert.Equal(
            (word.ToUpperInvariant(), head, sound, parts),
            (
                (string)entry.word,
                (string)entry.entry_rich,
                (string)entry.pronunciation_ipa,
                string.Join(' ', definitions.Select(part => part.Name))
            )
        );
        // Words without definitions have no element 0 to look at, so an empty expectation skips
        // the check.
        if (first != "")
            Assert.StartsWith(first, (string)definitions[0].Value[0]!);
    }

    [Theory]
    [InlineData("HATED", "dislike intensely", "a hat")]
    [InlineData("STARED", "fixed eyes", "as the star")]
    [InlineData("SWINGING", "move in a curve", "burn")]
    public async Task A_form_of_one_verb_has_no_senses_of_another(string word, string own, string other)
    {
        var (_, entry) = await _ann.Ask(WebMethod.Get, $"hqx/dictionary?word={word}");
        var senses = $"{entry.definitions}";
        // This comes first to show that there are senses at all; an empty entry would pass the
        // next check, which takes its argument as a regular expression.
        Assert.Contains(own, senses);
        Assert.DoesNotMatch(other, senses);
    }

    [Fact]
    public async Task A_word_of_ten_thousand_letters_is_none()
    {
        var (status, entry) = await _ann.Ask(
            WebMethod.Post,
            "hqx/random_word_frequencies",
            new { word = new string('A', 10_000) }
        );
        // Even a word of this length is answered with 200, only without a list.
        Assert.Equal((200, null), (status, (object?)entry.selected_words));
    }

    [Fact]
    public async Task A_word_stands_among_others_as_common_as_it()
    {
        foreach (var word in new[] { "RIVER", "GARDEN", "YES", "ANI" })
        {
            var (_, answer) = await _ann.Ask(WebMethod.Post, "hqx/random_word_frequencies", new { word });
            var all = ((JArray)answer.selected_words)
                .Select(one => ((string)one["word"]!, (float)one["rarity"]!))
                .ToList();
            // Single also proves that the word itself is in the list exactly once.
            var own = all.Single(one => one.Item1 == word).Item2;
            Assert.Equal(5, all.Count);
            // With a rarity of 40, say, the neighbours may lie between 15 and 65.
            Assert.All(all, one => Assert.InRange(one.Item2, own - 25, own + 25));
            // OrderBy is stable, so words of equal rarity keep their places and don't fail the
            // comparison.
            Assert.Equal(all.OrderBy(one => one.Item2), all);
        }
    }

    /// <summary>How often rare words are said hasn't been counted, and that of a name says nothing.</summary>
    [Theory]
    [InlineData("HALCYON", 0)]
    [InlineData("ZZZ", 0)]
    [InlineData("ERIC", null)]
    [InlineData("GARDEM", null)]
    public async Task A_word_without_a_known_place_stands_alone(string word, int? others)
    {
        var (_, answer) = await _ann.Ask(WebMethod.Post, "hqx/random_word_frequencies", new { word });
        // Zero means an empty list and null no list at all; the conditional access keeps the two
        // apart.
        Assert.Equal(others, ((JArray?)answer.selected_words)?.Count);
    }

    [Fact]
    public async Task Words_are_as_rare_as_people_say_them()
    {
        var rarities = new List<float>();
        // The words run from the most common to the rarest, so the rarities must come out rising.
        foreach (var word in new[] { "YES", "HOUSE", "LIGHT", "GOOSE", "REVS", "ANI", "HEW", "CWM" })
            rarities.Add((float)(await _ann.Ask(WebMethod.Get, $"hqx/dictionary?word={word}")).Answer.rarity);
        Assert.Equal(rarities.Order(), rarities);
        // Equal neighbours would pass the check of the order; this one makes the rise strict.
        Assert.Equal(rarities.Distinct(), rarities);
    }

    [Fact]
    public async Task Whoever_made_most_of_a_word_stands_beside_it_until_he_is_forgotten()
    {
        using var ben = new Phone(_backend);
        var bensId = await ben.Play();
        // Ann's 12 comes after her 20, and max keeps the 20. So Ben leads with 31, and Ann is
        // next.
        foreach (var (player, score) in new[] { (_annsId, 20), (bensId, 31), (_annsId, 12) })
            _backend.Do(call =>
                call.Data.Run(
                    $"""
                    insert into word_scores values ({"RIVER"}, {player}, {score})
                    on conflict do update set score = max(score, excluded.score)
                    """
                )
            );
        // The opponents of a ladder have names only there.
        _backend.Do(call =>
            call.Data.Run($"insert into word_scores values ({"RIVER"}, {SoloChallenges.OpponentOf(call).Value}, 90)")
        );
        // The opponent's 90 is the highest score in the table, yet Ben's 31 has to be named.
        Assert.Equal((bensId, 31), await BestOf("RIVER"));
        _backend.Do(call => call.Forget(new(bensId)));
        Assert.Equal((_annsId, 20), await BestOf("RIVER"));
    }

    /// <summary>The lists from which common words come are those that every practice partner knows.</summary>
    [Fact]
    public async Task Nearly_all_everyday_words_have_a_meaning()
    {
        var list = Path.Combine(Repository.Root, "content/words/en_subset_3.txt.gz");
        using var words = new StreamReader(new GZipStream(File.OpenRead(list), CompressionMode.Decompress));
        var (all, known) = (0, 0);
        for (var number = 0; await words.ReadLineAsync() is { } word; number++)
        {
            if (number % 200 != 0)
                continue;
            var (_, entry) = await _ann.Ask(WebMethod.Get, $"hqx/dictionary?word={word}");
            (all, known) = (all + 1, known + (((JObject)entry.definitions).Count > 0 ? 1 : 0));
        }
        // Of 100 sampled words, at most 5 may lack a definition.
        Assert.InRange(known, all * 0.95, all);
    }

    private async Task<(int Player, int Score)> BestOf(string word)
    {
        // Works only for a word that somebody has a score for, since the casts need a top scorer.
        var best = (await _ann.Ask(WebMethod.Get, $"hqx/dictionary?word={word}")).Answer.leaderboard.top_scorer;
        return ((int)best.user.id, (int)best.score);
    }
}
