using Lexaloo.App;
using Lexaloo.Client.Gallery;
using Lexaloo.Common.Events;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Bench;

/// <summary>The game with a sample of the gallery on a phone's screen, frame by frame.</summary>
internal sealed class DrawnApp : IDisposable
{
    private readonly ManualClock _clock = new();
    private readonly ManualTime _time = new();
    private readonly SampleApp _app;
    private readonly DrawnScreen _screen;

    public DrawnApp(string sample)
    {
        Stage = new Stage(_clock, new Host(DrawnScreen.Device));
        _app = new SampleApp(clock: _time);
        _screen = new DrawnScreen(Stage);
        var shown = SampleIndex.Show(sample, _app.Root)!;
        Until(() => shown.IsCompleted);
        shown.GetAwaiter().GetResult();
    }

    public Stage Stage { get; }

    public ModelRoot Root => _app.Root;

    public void Dispose()
    {
        _screen.Dispose();
        _app.Dispose();
        Stage.Dispose();
    }

    public bool Has(string name) => Stage.Find(name) is { IsActive: true };

    public void Until(Func<bool> condition)
    {
        while (!condition())
            Frame();
    }

    /// <summary>As in the game, where it is there before anything else.</summary>
    public void ShowHome()
    {
        foreach (var shown in Stage.Roots)
            shown.KeepAcrossScenes = true;
        GameEventBus.Instance.Dispatch(new ColdLaunchEvent());
        var navigation = Root.NavigationManager;
        Until(() =>
            navigation.HomeLayoutController.Value?.IsInitialized.Value == true && !navigation.IsNavigating.Value
        );
    }

    /// <summary>What the player waits for after a tap.</summary>
    public void PrintTime(string what, Action tap, Func<bool> isThere)
    {
        Rest();
        var time = Measure.Once(() =>
        {
            tap();
            Until(isThere);
        });
        Measure.Print(what, time, 0);
    }

    /// <summary>The median of the frames and the slowest but one in a hundred.</summary>
    /// <param name="before">What the player does before a frame.</param>
    public void PrintFrames(string what, double seconds, Action<int>? before = null)
    {
        Until(() => !_app.IsBusy);
        var times = new double[Measure.Times((int)(seconds * 60))];
        for (var frame = 0; frame < times.Length; frame++)
        {
            before?.Invoke(frame);
            times[frame] = Measure.Once(Frame);
        }
        Measure.PrintMedian($"{what}: a frame, median", times);
        Measure.PrintSlowest($"{what}: the slowest but 1 in 100", times);
    }

    /// <summary>How often something is drawn though nothing happens.</summary>
    public void PrintRest(string what, int seconds = 10)
    {
        Rest();
        var drawn = 0;
        for (var frame = 0; frame < seconds * 60; frame++)
        {
            var changes = Stage.Changes;
            Frame();
            drawn += Stage.Changes == changes ? 0 : 1;
        }
        Console.WriteLine($"{$"{what}: frames drawn in {seconds} seconds of rest", -60} {drawn, 12}");
    }

    /// <summary>Until what came up with a screen has gone again.</summary>
    public void Rest() => Run(seconds: 5);

    /// <param name="before">What the player does before a frame.</param>
    public void Run(double seconds, Action<int>? before = null)
    {
        for (var frame = 0; frame < seconds * 60; frame++)
        {
            before?.Invoke(frame);
            Frame();
        }
    }

    /// <summary>Time stands still while an answer is on its way, else requests run out.</summary>
    private void Frame()
    {
        if (!_app.IsBusy)
        {
            _clock.Advance(1 / 60.0);
            _time.Advance(TimeSpan.FromSeconds(1 / 60.0));
        }
        Stage.RunFrame();
        _screen.Draw();
    }
}
