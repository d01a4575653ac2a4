using System.Diagnostics;
using Brisko.EventBus.Interfaces;
using Brisko.Singleton;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Client;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>The whole game without a window.</summary>
public sealed class StartTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    private readonly LocalBackend _backend = LocalBackend.Start(new BackendOptions());
    private TestStage? _stage;

    public void Dispose()
    {
        _stage?.Dispose();
        _backend.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void A_guest_comes_home_and_is_known_at_the_next_start()
    {
        Open();
        Until(stage => stage.HasText("Play as a guest"));
        _stage!.Tap(text: "Play as a guest");
        Until(stage => stage.HasText("New game"));

        Open();
        Until(stage => stage.HasText("New game"));
    }

    private void Open()
    {
        _stage?.Dispose();
        Singleton<IEventBus>.Replace(null);
        _stage = new TestStage(Device.Phone375, _folder);
        var keeper = new BackendKeeper(static _ => Task.FromResult(BackendProblem.None));
        GameComponent.Open(
            new GamePlace(
                TestContent.Files,
                new AppInfo { AppId = "7", MasterAppId = "7" },
                keeper,
                _backend.Address,
                _backend.Address + "_local/health",
                _backend.LinePort
            )
        );
    }

    private void Until(Func<TestStage, bool> condition)
    {
        var start = Stopwatch.GetTimestamp();
        while (!condition(_stage!))
        {
            Assert.True(Stopwatch.GetElapsedTime(start) < TimeSpan.FromMinutes(1), _stage!.Describe());
            _stage!.Frame();
            Thread.Yield();
        }
    }
}
