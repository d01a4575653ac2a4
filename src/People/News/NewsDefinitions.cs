/*
 * Merges the senses that a news page brings for a word into copies of the dictionary's lists, by
 * part of speech. Customise makes the copies, then goes through the page's parts in order, lets
 * Prune choose what stays of the senses there and joins the page's own to them. Nothing is kept
 * between calls.
 */
namespace Lexaloo.People;

/// <summary>What a page says about a word, together with the dictionary.</summary>
public static class NewsDefinitions
{
    /// <returns>The senses by their parts of speech; the dictionary's own record stays as it is.</returns>
    public static Dictionary<string, List<string>> Customise(
        IReadOnlyDictionary<string, List<string>>? known,
        CommsDefinitionModuleDataModel module
    )
    {
        var senses =
            module.DiscardDictionaryDefinitions == true
                ? []
                : (known ?? new Dictionary<string, List<string>>()).ToDictionary(
                    static part => part.Key,
                    static part => part.Value.ToList()
                );
        var isTranslated = (module.Fr ?? module.De ?? module.It ?? module.Pt ?? module.Es) is not null;
        foreach (var part in module.AllDefinitions ?? [])
        {
            if (string.IsNullOrEmpty(part.PartOfSpeech))
                continue;
            var own = (part.Definitions ?? []).Select(
                (text, place) => NewsTexts.Of(module, $"def{place + 1}", isTranslated ? null : text)
            );
            // What an earlier entry with the same part of speech has left in senses is pruned
            // again here, so such entries build on each other in their order.
            var kept = Prune(senses.GetValueOrDefault(part.PartOfSpeech) ?? [], part);
            senses[part.PartOfSpeech] = part.MakeFirst == true ? [.. own, .. kept] : [.. kept, .. own];
        }
        return senses.Where(static part => part.Value.Count > 0).ToDictionary();
    }

    /// <summary>Own senses take the room of the dictionary's.</summary>
    private static IEnumerable<string> Prune(List<string> senses, PartsOfSpeechDefinition part)
    {
        var (own, most) = (part.Definitions?.Count ?? 0, part.PruneDefs ?? 0);
        // Below zero the last senses stay: with 4 in the dictionary, 1 own and -3, Skip(1 + 4 - 3)
        // leaves the last 2.
        return most switch
        {
            0 => [],
            < 0 => senses.Skip(own + senses.Count + most).Take(senses.Count - 1),
            _ when most < senses.Count => senses.Take(most - own - 1),
            _ => senses,
        };
    }
}
