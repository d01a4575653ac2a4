namespace Lexaloo.Backend;

/// <summary>What the lexicon has of a word.</summary>
/// <param name="Rarity">From 0, for what everybody says, to 100; none for names and rude words.</param>
/// <param name="Head">The word's entry: "goose" for "GEESE".</param>
/// <param name="Sound">In phonetic signs; empty when nobody has written it down.</param>
/// <param name="Senses">By their parts of speech. Half of the words have none.</param>
internal sealed record MeaningLine(
    string Word,
    float? Rarity,
    string Head,
    string Sound,
    Dictionary<string, List<string>> Senses
);
