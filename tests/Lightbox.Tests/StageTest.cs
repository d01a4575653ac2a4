using Lightbox;

namespace Lexaloo.Tests;

/// <summary>A stage for each test, whose frames last 1/60 s; a logged error that was not expected fails the test.</summary>
public abstract class StageTest : IDisposable
{
    private readonly ManualClock _clock = new();
    private readonly List<LogEntry> _errors = [];

    protected StageTest()
    {
        HostLog.Written += Keep;
        Stage = new Stage(_clock, new Host(Device.Phone375));
    }

    protected Stage Stage { get; }

    public virtual void Dispose()
    {
        Stage.Dispose();
        HostLog.Written -= Keep;
        GC.SuppressFinalize(this);
        Assert.Empty(_errors);
    }

    protected void Frame(int count = 1)
    {
        for (var i = 0; i < count; i++)
        {
            _clock.Advance(1 / 60.0);
            Stage.RunFrame();
        }
    }

    /// <summary>The errors logged since the last call, which the test expected.</summary>
    protected string[] TakeErrors()
    {
        string[] taken = [.. _errors.Select(entry => entry.ToString())];
        _errors.Clear();
        return taken;
    }

    private void Keep(LogEntry entry)
    {
        if (entry.Kind is LogKind.Error or LogKind.Exception)
            _errors.Add(entry);
    }
}
