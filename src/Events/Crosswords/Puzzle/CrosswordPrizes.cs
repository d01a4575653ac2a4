namespace Lexaloo.Events;

/// <summary>What solved crosswords bring a club. After the last step each so many bring as much as that one.</summary>
/// <param name="steps">The trophies, by how many crosswords they take.</param>
public sealed class CrosswordPrizes(IReadOnlyDictionary<int, int> steps, int repeat)
{
    private readonly List<int> _counts = [.. steps.Keys.Order()];

    /// <summary>How many crosswords bring how many trophies.</summary>
    public IEnumerable<(int Count, int Trophies)> Steps => _counts.Select(count => (count, steps[count]));

    private int Last => _counts.LastOrDefault();

    public int GetTrophiesForProgressLevel(int solved) =>
        steps.TryGetValue(solved, out var trophies) ? trophies
        : Last > 0 && solved > Last && repeat != 0 && (solved - Last) % repeat == 0 ? steps[Last]
        : 0;

    public int GetNextRewardThreshold(int solved) =>
        _counts.Find(count => count > solved) is > 0 and var next ? next
        : repeat == 0 ? Last
        : solved + repeat - (solved - Last) % repeat;

    public int GetTrophiesAtNextThreshold(int solved) =>
        steps.GetValueOrDefault(_counts.Find(count => count > solved) is > 0 and var next ? next : Last);

    /// <param name="showCompletion">A step that was just reached counts as full, not as the beginning of the next.</param>
    /// <returns>How many are done of this step, and how many it takes.</returns>
    public (int Done, int Target) GetUserFriendlyProgressToThreshold(int solved, bool showCompletion)
    {
        if (_counts.Count == 0)
            return (0, 0);
        var previous = 0;
        foreach (var count in _counts)
        {
            if (solved < count || showCompletion && solved == count)
                return (solved - previous, count - previous);
            previous = count;
        }
        if (repeat == 0)
            return (solved - Last, 0);
        var done = (solved - Last) % repeat;
        return (done == 0 && showCompletion ? repeat : done, repeat);
    }
}
