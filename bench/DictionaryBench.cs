/*
 * Times reading the English word graph, loading the dictionary from disk, and looking up words.
 */
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Bench;

public static class DictionaryBench
{
    public static void Run()
    {
        // Read once beforehand, so that the first case measures the parsing without the disk.
        var file = File.ReadAllBytes(Path.Combine(GameContent.Dictionaries, "wordgraph_en"));
        Measure.Case("dictionary: read the English graph", () =>
            WordGraphSerializer.DeserializeWordGraphBinary(file, out _, out _)
        );
        Measure.Case("dictionary: load English from disk", () => GameContent.LoadDictionary(LocaleCode.EN));

        var dictionary = GameContent.LoadDictionary(LocaleCode.EN);
        foreach (var text in (string[])["AT", "HOUSES", "QUIZZICALLY", "HOUSEZ"])
        {
            // Built outside the case, so that only the lookup is timed.
            var word = new LocWord(dictionary.GetLocLanguage());
            word.InitFromText(text);
            Measure.Case($"dictionary: look up {text}", () => dictionary.HasIndexedWord(word));
        }
    }
}
