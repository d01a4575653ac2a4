using Lexaloo.Game;
using Lexaloo.Simulation.Words;
using Newtonsoft.Json;

namespace Lexaloo.Tests.Game;

public sealed class DictionaryManagerTest : IDisposable
{
    private const string Request = "get_dictionary";

    private readonly TestApp _app = new(table => table.AddAllBelowFeatures());

    private DictionaryManager Words => _app.Get<DictionaryManager>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void A_word_is_asked_for_once_unless_nobody_answered()
    {
        _ = Words;
        _app.Play();
        _app.Answers.Answer(Request, _ => (0, ""));
        Assert.Null(_app.Wait(Words.GetWordDefinition("river")));
        Assert.False(Words.ContainsInWordDefinitionCache("RIVER"));

        _app.Answers.Answer(Request, """{"definitions": {"noun": [], "verb": ["to flow"]}}""");
        var before = _app.Answers.Asked.Count;
        var both = _app.Wait(Task.WhenAll(Words.GetWordDefinition("river"), Words.GetWordDefinition("River")));
        Assert.Same(both[0], both[1]);
        Assert.Same(both[0], Words.GetCachedWordDefinition("rIVER"));
        Assert.Equal(("verb", "to flow"), (both[0]!.FirstPartOfSpeech, both[0]!.FirstDefinition));
        Assert.Equal(before + 1, _app.Answers.Asked.Count);
        Assert.Null(_app.Wait(Words.GetWordDefinition("")));
    }

    [Fact]
    public void A_sense_that_two_forms_share_is_told_once()
    {
        _ = Words;
        _app.Play();
        Assert.Distinct(_app.Wait(Words.GetWordDefinition("CHIVES"))!.Definitions!["noun"]);
    }

    [Fact]
    public void Both_ways_bring_the_same_entry() => Compare("GEESE", "LIGHT", "THEY", "ZZZ", "XYZZY");

    /// <summary>With how many of the everyday words have no meaning.</summary>
    [Fact(Explicit = true)]
    public void Both_ways_bring_the_same_entry_for_every_word()
    {
        // Half a million requests are more than one can read.
        using var log = new RecordedLog(most: 20);
        var withoutMeaning = Compare([.. WordsIn("wordgraph_en")]).ToHashSet();
        var everyday = WordsIn("wordgraph_en_subset_1").ToList();
        TestContext.Current.TestOutputHelper!.WriteLine(
            $"{everyday.Count(withoutMeaning.Contains)} of {everyday.Count} everyday words have no meaning."
        );
    }

    private static IEnumerable<string> WordsIn(string list)
    {
        var file = File.ReadAllBytes(Path.Combine(Repository.Root, "artifacts/content/dictionaries", list));
        WordGraphSerializer.DeserializeWordGraphBinary(file, out var graph, out var alphabet);
        return WordGraphUtils.GetAllWords(graph, alphabet, maxLength: 15);
    }

    /// <returns>The words without a meaning.</returns>
    private List<string> Compare(params string[] words)
    {
        // How long a remote procedure may take is measured by the machine's clock, and a busy machine is slow.
        _app.Clock.Advance(TimeProvider.System.GetUtcNow().AddDays(1) - _app.Clock.GetUtcNow());
        _ = Words;
        var player = _app.Play();
        _app.Backend.Do(call => call.Data.Run($"insert into word_scores values ({"GEESE"}, {player.Value}, {42})"));
        var plain = words.Select(word => Describe(_app, word)).ToList();

        using var second = _app.Restart();
        second.Get<DictionaryManager>().SetUseGrpc(true);
        second.Play();
        second.Answers.Answer(Request, _ => (0, ""));
        Assert.Equal(plain, words.Select(word => Describe(second, word)));
        Assert.Empty(second.Answers.Asked);
        if (words[0] == "GEESE")
            Assert.Contains("\"Score\":42", plain[0]);
        return [.. words.Where((_, place) => plain[place].Contains("\"Senses\":[]", StringComparison.Ordinal))];
    }

    private static string Describe(TestApp app, string word)
    {
        var entry = app.Wait(app.Get<DictionaryManager>().GetWordDefinition(word))!;
        var best = entry.Leaderboard?.TopScorer;
        return JsonConvert.SerializeObject(
            new
            {
                entry.Word,
                entry.EntryRich,
                entry.PronunciationIpa,
                entry.Rarity,
                Senses = entry.Definitions!.Where(part => part.Value.Count > 0).OrderBy(part => part.Key),
                best?.Score,
                best?.User?.Name,
                best?.User?.Id,
            }
        );
    }
}
