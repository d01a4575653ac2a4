using System.Diagnostics;

namespace Lightbox;

/// <summary>How long one waits for what comes from elsewhere. What passes while others have the machine hardly counts.</summary>
public sealed class Patience
{
    private static readonly TimeSpan Most = TimeSpan.FromMinutes(1);
    private static readonly TimeSpan LongestTurn = TimeSpan.FromSeconds(0.05);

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
