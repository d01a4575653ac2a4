using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

/// <summary>A screen for templates that a test writes. What the kit logs as an error must be taken.</summary>
public abstract class ViewTest : IDisposable
{
    private readonly RecordedLog _log = new();
    private int _taken;

    protected ViewTest()
    {
        App = new TestApp(AddManagers);
        Views = new TestViews(App.Stage);
    }

    protected TestApp App { get; }
    protected TestStage Stage => App.Stage;
    protected TestViews Views { get; }

    public virtual void Dispose()
    {
        GC.SuppressFinalize(this);
        Views.Dispose();
        App.Dispose();
        _log.Dispose();
        Assert.Empty(TakeErrors());
    }

    protected virtual void AddManagers(ManagerTable table) { }

    /// <summary>Shows a template called Page, whose model gets the data.</summary>
    protected T Show<T>(string template, params object?[] data)
        where T : ViewModelBase
    {
        Views.Template("Page", template);
        return Stage.Show("Page", page => page.Get<T>()!.Initialize(data)).Get<T>()!;
    }

    protected string[] TakeErrors()
    {
        var errors = _log.Messages.Where(message => message.Level == LogLevel.Error).Skip(_taken).ToArray();
        _taken += errors.Length;
        return [.. errors.Select(message => message.Message)];
    }
}
