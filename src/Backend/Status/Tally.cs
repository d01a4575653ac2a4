namespace Lexaloo.Backend;

/// <summary>Counts by their names what clients tell. They may send anything, so neither names nor their number grow without end.</summary>
internal sealed class Tally(int most = 2000)
{
    public const int LongestName = 300;

    private readonly Dictionary<string, int> _counts = [];

    public void Add(string name)
    {
        name = name.Start(LongestName);
        lock (_counts)
            if (_counts.Count < most || _counts.ContainsKey(name))
                _counts[name] = _counts.GetValueOrDefault(name) + 1;
    }

    public List<StatusRow> List()
    {
        lock (_counts)
            return
            [
                .. _counts
                    .OrderBy(static count => count.Key, StringComparer.Ordinal)
                    .Select(static count => new StatusRow(count.Key, count.Value)),
            ];
    }
}
