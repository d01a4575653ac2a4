using Lexaloo.Common.Time;

namespace Lexaloo.Events;

/// <summary>
/// Knows which finds are worth a word of praise: the longest word so far, each second one in a row, and each half of the
/// list. Not all at once.
/// </summary>
internal sealed class WordSearchPraise
{
    private const int HitsInARow = 2;
    private const long CooldownSeconds = 5;

    private int _hits;
    private int _longest;
    private long _silentUntil;

    /// <param name="word">None for a miss.</param>
    /// <param name="before">How many were found before it.</param>
    public bool IsDue(string? word, int before, int all)
    {
        if (word is null)
        {
            _hits = 0;
            return false;
        }
        var now = TimeUtils.ServerUnix();
        if (now < _silentUntil)
            return false;
        if (!IsWorthIt(word, before, all))
            return false;
        _silentUntil = now + CooldownSeconds;
        return true;
    }

    private bool IsWorthIt(string word, int before, int all)
    {
        var isLongest = _longest > 0 && word.Length > _longest;
        _longest = Math.Max(_longest, word.Length);
        if (isLongest)
            return true;
        _hits = (_hits + 1) % HitsInARow;
        return _hits == 0 || before % Math.Max(1, all / 2) == 0;
    }
}
