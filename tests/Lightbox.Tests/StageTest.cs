using Lightbox;

namespace Lexaloo.Tests;

/// <summary>A stage for each test, whose frames last 1/60 s; a logged error that was not expected fails the test.</summary>
public abstract class StageTest : IDisposable
{
    private readonly TestStage _test = new(Device.Phone375);

    protected Stage Stage => _test.Stage;

    public virtual void Dispose()
    {
        GC.SuppressFinalize(this);
        _test.Dispose();
    }

    protected void Frame(int count = 1) => _test.Frame(count);

    /// <inheritdoc cref="TestStage.Frame(TimeSpan)"/>
    protected void Frame(TimeSpan length) => _test.Frame(length);

    /// <summary>The errors logged since the last call, which the test expected.</summary>
    protected string[] TakeErrors() => _test.TakeErrors();
}
