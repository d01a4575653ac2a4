using Brisko.Content.QLocalization;

namespace Lexaloo.App;

/// <summary>The words for what a text is grammatically, such as "feminine plural".</summary>
internal static class TextLabels
{
    private static readonly Dictionary<string, LocStringAttributes> Known = new([
        new("name", new() { IsName = true }),
        new("object", new() { IsObject = true }),
        new("possessive", new() { IsPossessive = true }),
        new("silent", new() { IsSilent = true }),
        .. Of<Gender>(static value => new() { Gender = value }),
        .. Of<Article>(static value => new() { Article = value }),
        .. Of<Case>(static value => new() { Case = value }),
        .. Of<Plural>(static value => new() { Plural = value }),
    ]);

    /// <summary>None when a word is no label.</summary>
    public static LocStringAttributes? Read(string words)
    {
        var all = default(LocStringAttributes);
        foreach (var word in RowValue.Words(words))
        {
            if (!Known.TryGetValue(word, out var label))
                return null;
            all = all.Merge(label);
        }
        return all;
    }

    private static IEnumerable<KeyValuePair<string, LocStringAttributes>> Of<T>(Func<T, LocStringAttributes> make)
        where T : struct, Enum =>
        Enum.GetValues<T>().Select(value => KeyValuePair.Create(value.ToString().ToLowerInvariant(), make(value)));
}
