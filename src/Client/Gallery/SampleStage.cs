using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Brisko.EventBus.Interfaces;
using Brisko.Singleton;
using Lexaloo.Common.Loading;
using Lexaloo.Common.Localisation;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Client.Gallery;

/// <summary>
/// Shows templates and samples without a window. Time goes on with the frames alone, and not while an answer or a picture
/// is on its way, so that each looks the same every time, and is there at once.
/// </summary>
internal sealed class SampleStage : IDisposable
{
    private const double FrameSeconds = 1 / 60.0;

    // Until whatever comes in with a movement has arrived.
    private const float SettleSeconds = 1.5f;
    private const float LongestShowing = 300;

    private readonly ManualTime _clock = new();
    private readonly SampleApp _app;
    private readonly long _workersBefore = CountWorkers();

    /// <param name="outside">Closed without.</param>
    public SampleStage(Device device, string? language, Outside? outside = null)
    {
        Stage = new TestStage(device);
        _app = new SampleApp(language, clock: _clock, outside: outside);
    }

    public TestStage Stage { get; }

    /// <summary>Waits until it has come to rest.</summary>
    /// <exception cref="InvalidOperationException">There is no such thing, or it doesn't appear.</exception>
    public void Show(string address)
    {
        if (SampleIndex.Show(address, _app.Root) is { } showing)
        {
            for (var left = LongestShowing; !showing.IsCompleted && left > 0; left -= (float)FrameSeconds)
                Frame();
            if (!showing.IsCompleted)
                throw new InvalidOperationException($"{address} doesn't appear.");
            showing.GetAwaiter().GetResult();
        }
        else
        {
            Stage.Show(address);
        }
        Settle();
    }

    /// <summary>Waits until what has changed has come to rest.</summary>
    public void Settle() => Run(SettleSeconds);

    /// <summary>It is later at once.</summary>
    public void Skip(float seconds) => _clock.Advance(TimeSpan.FromSeconds(seconds));

    public void Run(float seconds)
    {
        for (var left = seconds; left > 0; left -= (float)FrameSeconds)
            Frame();
    }

    public void Dispose()
    {
        _app.Dispose();
        try
        {
            Stage.Dispose();
        }
        finally
        {
            // What each test has of its own stays for as long as all tests run, with all that it holds.
            TaskUtil.SetThreadDispatcherFactory(null);
            LocUtils.Packages = null;
            Singleton<IEventBus>.Replace(null);
            Singleton<LoadingProfiler>.Replace(null);
        }
    }

    // Work beside the stage is that of somebody who looks for words, for instance.
    private bool IsBusy => _app.IsBusy || Stage.IsLoading || CountWorkers() > _workersBefore;

    private static long CountWorkers()
    {
        ThreadPool.GetMaxThreads(out var all, out _);
        ThreadPool.GetAvailableThreads(out var free, out _);
        return all - free + ThreadPool.PendingWorkItemCount;
    }

    private void Frame()
    {
        // Whoever waited for what has come goes on in here.
        for (var patience = new Patience(); IsBusy || Stage.HasNews; Stage.StandStill())
        {
            if (patience.IsOver())
                throw new InvalidOperationException("What is on its way doesn't arrive.");
        }
        _clock.Advance(TimeSpan.FromSeconds(FrameSeconds));
        Stage.Frame();
    }
}
