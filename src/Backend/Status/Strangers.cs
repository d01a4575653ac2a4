using System.Text.RegularExpressions;

namespace Lexaloo.Backend;

/// <summary>Requests that nobody answers, with their counts: what is still to do.</summary>
internal sealed partial class Strangers
{
    private const int Most = 1000;

    private readonly Dictionary<string, int> _counts = [];

    public void Add(string verb, string path)
    {
        var name = $"{verb} {Number().Replace(path, "#")}";
        lock (_counts)
            if (_counts.Count < Most || _counts.ContainsKey(name))
                _counts[name] = _counts.GetValueOrDefault(name) + 1;
    }

    public List<StatusRow> List()
    {
        lock (_counts)
            return
            [
                .. _counts
                    .OrderByDescending(count => count.Value)
                    .Select(count => new StatusRow(count.Key, count.Value)),
            ];
    }

    [GeneratedRegex("[0-9]+")]
    private static partial Regex Number();
}
