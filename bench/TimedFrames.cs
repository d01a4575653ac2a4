using Lightbox;

namespace Lexaloo.Bench;

/// <summary>
/// Draws each frame of a game that is open, and notes how long its thread has worked on it, or was held up while garbage was
/// collected.
/// </summary>
internal sealed class TimedFrames : IDisposable
{
    private readonly TestStage _stage;
    private readonly DrawnScreen _screen;
    private double _time;
    private long _bytes;

    public TimedFrames(TestStage stage)
    {
        _stage = stage;
        _screen = new(stage.Stage);
        stage.Stage.Drawing += _screen.Draw;
        stage.Work = Measure;
        stage.Passed += Note;
    }

    /// <summary>What the player does just now.</summary>
    public string Doing { get; set; } = "";

    public List<(string Doing, double Nanoseconds, long Bytes)> All { get; } = [];

    public void Dispose()
    {
        _stage.Passed -= Note;
        _stage.Stage.Drawing -= _screen.Draw;
        _screen.Dispose();
    }

    private void Measure(Action work)
    {
        var (time, bytes) = (ThreadTime.Nanoseconds, GC.GetAllocatedBytesForCurrentThread());
        var pauses = GC.GetTotalPauseDuration();
        work();
        _time += ThreadTime.Nanoseconds - time + (GC.GetTotalPauseDuration() - pauses).TotalNanoseconds;
        _bytes += GC.GetAllocatedBytesForCurrentThread() - bytes;
    }

    private void Note()
    {
        All.Add((Doing, _time, _bytes));
        (_time, _bytes) = (0, 0);
    }
}
