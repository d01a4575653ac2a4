using System.Diagnostics;

namespace Lightbox;

/// <summary>
/// How long one waits for what comes from elsewhere, or with the frames: for twenty thousand turns at least, which are five
/// minutes of a game, however long each takes while others have the machine.
/// </summary>
public sealed class Patience
{
    private static readonly TimeSpan Most = TimeSpan.FromMinutes(1);
    private static readonly TimeSpan LongestTurn = Most / 20_000;

    private TimeSpan _waited;
    private long _turn = Stopwatch.GetTimestamp();

    /// <summary>Asked in each turn of the waiting.</summary>
    public bool IsOver()
    {
        var turn = Stopwatch.GetElapsedTime(_turn);
        _turn = Stopwatch.GetTimestamp();
        _waited += turn < LongestTurn ? turn : LongestTurn;
        return _waited > Most;
    }
}
