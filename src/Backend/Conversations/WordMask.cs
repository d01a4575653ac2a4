using System.Text;
using System.Text.RegularExpressions;

namespace Lexaloo.Backend;

/// <summary>Puts stars in the place of certain words and phrases, however they are capitalised and spaced.</summary>
internal sealed partial class WordMask
{
    private readonly HashSet<string> _phrases;
    private readonly int _longest;

    /// <param name="phrases">Those without a letter are passed over.</param>
    public WordMask(IEnumerable<string> phrases)
    {
        var all = phrases
            .Select(static phrase => Words.Matches(phrase))
            .Where(static words => words.Count > 0)
            .ToList();
        _phrases = [.. all.Select(static words => Join(words))];
        _longest = all.Select(static words => words.Count).DefaultIfEmpty().Max();
    }

    // Accents stay: they make other words.
    [GeneratedRegex(@"[\p{L}\p{M}\p{N}]+")]
    private static partial Regex Words { get; }

    public string Apply(string text)
    {
        var words = Words.Matches(text);
        var masked = new StringBuilder(text);
        for (var first = 0; first < words.Count; first++)
        {
            for (var count = Math.Min(_longest, words.Count - first); count > 0; count--)
            {
                var phrase = words.Skip(first).Take(count).ToList();
                if (!_phrases.Contains(Join(phrase)))
                    continue;
                foreach (var word in phrase)
                    masked.Remove(word.Index, word.Length).Insert(word.Index, new string('*', word.Length));
                first += count - 1;
                break;
            }
        }
        return masked.ToString();
    }

    private static string Join(IEnumerable<Match> words) =>
        string.Join(' ', words.Select(static word => word.Value.Normalize().ToLowerInvariant()));
}
