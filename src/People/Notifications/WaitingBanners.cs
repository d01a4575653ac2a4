namespace Lexaloo.People;

/// <summary>Those that are still to come, in the order of their ranks, and how many may follow each other.</summary>
internal sealed class WaitingBanners
{
    /// <summary>More of them one after the other only keep the player from what he came for.</summary>
    private const int MostInARow = 2;

    /// <summary>Banners on a board lie over what the opponent has played.</summary>
    private const int MostInARowOnBoard = 1;

    private readonly List<StandardInlineNotificationConfig> _waiting = [];

    /// <summary>What the player has won, beyond those in a row. He hears of it after his next move, or on the next screen.</summary>
    private readonly List<StandardInlineNotificationConfig> _later = [];

    /// <summary>Those that nobody was there to read, the first one first.</summary>
    private readonly List<StandardInlineNotificationConfig> _missed = [];

    /// <summary>Once more is enough, however often he looks into other windows.</summary>
    private readonly HashSet<StandardInlineNotificationConfig> _repeated = [];

    private int _inARow;

    public bool IsEmpty => _waiting.Count == 0;

    public bool HasAnswer => _waiting.Exists(static one => one.Rank == BannerRank.Answer);

    /// <summary>Of one matter only the last word counts.</summary>
    public void Add(StandardInlineNotificationConfig config)
    {
        if (FindSame(config) is >= 0 and var earlier)
            _waiting[earlier] = config;
        else
            _waiting.Add(config);
    }

    /// <summary>It has given way, and won't count as a further one.</summary>
    public void TakeBack(StandardInlineNotificationConfig config)
    {
        if (FindSame(config) < 0)
            _waiting.Insert(0, config);
        _inARow--;
    }

    /// <summary>Of much that has happened meanwhile he is told what people did last. The rest he sees where it belongs.</summary>
    public void Miss(StandardInlineNotificationConfig config)
    {
        if (_repeated.Remove(config))
            return;
        _missed.RemoveAll(one => one.Key is not null && one.Key == config.Key);
        _missed.Add(config);
        if (_missed.Count > MostInARow)
            _missed.Remove(_missed.Find(static one => one.User is { IsBot: true }) ?? _missed[0]);
    }

    /// <returns>Whether there are any, which come once more now.</returns>
    public bool BringMissed()
    {
        var missed = _missed.Where(one => FindSame(one) < 0).ToArray();
        _missed.Clear();
        _waiting.InsertRange(0, missed);
        _repeated.UnionWith(missed);
        return missed.Length > 0;
    }

    public void Remove(Predicate<StandardInlineNotificationConfig> condition) => _waiting.RemoveAll(condition);

    public void Clear()
    {
        BeginRow();
        if (!IsEmpty)
            Log<WaitingBanners>.Info("{0} banners go with the player who logs out", _waiting.Count);
        _waiting.Clear();
        _missed.Clear();
        _repeated.Clear();
    }

    /// <summary>A move, or another screen, lets more of them come.</summary>
    public void BeginRow()
    {
        _inARow = 0;
        _waiting.AddRange(_later);
        _later.Clear();
    }

    /// <summary>None follows the last one at once.</summary>
    public void EndRow() => _inARow = 0;

    public StandardInlineNotificationConfig? TakeNext(
        bool isOnBoard,
        Func<StandardInlineNotificationConfig, bool> isWanted,
        Func<StandardInlineNotificationConfig, bool> isTooEarly
    )
    {
        if (_inARow >= (isOnBoard ? MostInARowOnBoard : MostInARow))
        {
            _later.AddRange(_waiting.Where(static one => one.Rank == BannerRank.Won));
            _waiting.RemoveAll(static one => one.Rank > BannerRank.Now);
        }
        while (_waiting.Where(one => !isTooEarly(one)).MinBy(static one => one.Rank) is { } next)
        {
            _waiting.Remove(next);
            if (!isWanted(next))
                continue;
            _inARow++;
            return next;
        }
        return null;
    }

    private int FindSame(StandardInlineNotificationConfig config) =>
        config.Key is { } key ? _waiting.FindIndex(one => one.Key == key) : -1;
}
