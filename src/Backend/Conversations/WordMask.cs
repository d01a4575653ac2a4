using System.Text;
using System.Text.RegularExpressions;

namespace Lexaloo.Backend;

/// <summary>Puts stars in the place of certain words and phrases, however they are capitalised and spaced.</summary>
internal sealed partial class WordMask
{
    private const string SentenceEnds = ".!?…\n";

    private readonly HashSet<string> _phrases;
    private readonly Regex _forms;
    private readonly HashSet<string> _harmless;
    private readonly int _longest;

    /// <param name="phrases">Those without a letter are passed over. In a word a * stands for any letters.</param>
    /// <param name="harmless">
    /// Stay, whatever is in them. With a capital they stay only where they are written so within a sentence: "Uncle Dick".
    /// </param>
    public WordMask(IReadOnlyCollection<string> phrases, IEnumerable<string> harmless)
    {
        var forms = phrases
            .Where(static phrase => phrase.Contains('*'))
            .Select(static form => form.Replace("*", @"\w*"));
        _forms = new Regex($"^({string.Join('|', forms)})$");
        var (masked, kept) = (Split(phrases), Split(harmless));
        _phrases = [.. masked.Select(static words => Join(words).ToLowerInvariant())];
        _harmless = [.. kept.Select(Join)];
        _longest = masked.Concat(kept).Select(static words => words.Count).DefaultIfEmpty().Max();
    }

    // Accents stay: they make other words.
    [GeneratedRegex(@"[\p{L}\p{M}\p{N}]+")]
    private static partial Regex Words { get; }

    public string Apply(string text) => Apply(text, isName: false);

    /// <summary>Whoever is called Dick may be, wherever that stands in a name and however he writes it.</summary>
    public bool IsIn(string name) => Apply(name, isName: true) != name;

    private string Apply(string text, bool isName)
    {
        var words = Words.Matches(text);
        var masked = new StringBuilder(text);
        for (var first = 0; first < words.Count; first++)
        {
            for (var count = Math.Min(_longest, words.Count - first); count > 0; count--)
            {
                var phrase = words.Skip(first).Take(count).ToList();
                var written = Join(phrase);
                var plain = written.ToLowerInvariant();
                var isHarmless =
                    _harmless.Contains(plain)
                    || IsInSentence(first) && _harmless.Contains(written)
                    || isName && _harmless.Contains(written, StringComparer.OrdinalIgnoreCase);
                if (!isHarmless && !_phrases.Contains(plain) && !_forms.IsMatch(plain))
                    continue;
                foreach (var word in isHarmless ? [] : phrase)
                    masked.Remove(word.Index, word.Length).Insert(word.Index, new string('*', word.Length));
                first += count - 1;
                break;
            }
        }
        return masked.ToString();

        // At its beginning every word has a capital.
        bool IsInSentence(int word) =>
            word > 0 && text.AsSpan(words[word - 1].Index..words[word].Index).IndexOfAny(SentenceEnds) < 0;
    }

    private static List<MatchCollection> Split(IEnumerable<string> phrases) =>
        [.. phrases.Select(static phrase => Words.Matches(phrase)).Where(static words => words.Count > 0)];

    private static string Join(IEnumerable<Match> words) =>
        string.Join(' ', words.Select(static word => word.Value.Normalize()));
}
