using System.Diagnostics;
using Brisko.Core;
using Brisko.Core.Net;
using Brisko.Core.Net.Engine;
using Brisko.Core.Platform;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Brisko.Plenk.Services.Common;
using Brisko.Schedulers;
using Brisko.Singleton;
using Lexaloo.App;
using Lexaloo.Tests.Kit;
using Lexaloo.Tests.Services;
using Lightbox;
using Microsoft.AspNetCore.Http;

namespace Lexaloo.Tests;

/// <summary>
/// The app without a window: its managers, a back end in this process, a screen, and a clock that the test turns. A
/// manager is made when a test asks for it, with all that it needs.
/// </summary>
public sealed class TestApp : IDisposable
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    private readonly ManualDispatcher _mainThread = new();
    private readonly ModelRoot _root;
    private TimeSpan _time;

    public TestApp(Action<ManagerTable> features, RequestDelegate? answer = null)
    {
        BackEnd = Task.Run(() => LoopbackServer.Start(answer ?? Nothing)).GetAwaiter().GetResult();
        NewBus();
        LocalStorageService.Instance = new LocalStorageService();
        Stage = new TestStage(Device.Phone375);
        var settings = new ServicesSettings.Builder
        {
            BriskoAppId = "7",
            BriskoServiceUrl = BackEnd.Address,
            AllowCustomServiceUrl = true,
            ServiceTimeoutTimeSpan = TimeSpan.Zero,
            ThreadDispatcher = _mainThread,
        }.Build();
        var web = new EngineWebClient(new NetSettings { DefaultTimeoutTimeSpan = TimeSpan.Zero }, _mainThread);
        var kit = new Plenk.Builder(new PlenkSettings("7", "7", "1"));
        var scheduler = new SchedulerUnsortedList(() => _time);
        kit.Set<Scheduler>(scheduler);
        kit.Set<ServiceClientBase>(new ServiceClient(web, settings, new DeviceInfoDefault()));
        var table = new ManagerTable();
        features(table);
        _root = new ModelRoot(kit.Build(false), table, scheduler);
        _root.MakeAll([]);
    }

    public TestStage Stage { get; }

    public LoopbackServer BackEnd { get; }

    public static void NewBus() => Singleton<IEventBus>.Replace(new ConcurrentEventBus());

    public T Get<T>()
        where T : class => _root.Get<T>();

    /// <summary>Lets time pass for timers and whatever moves.</summary>
    public void Run(double seconds)
    {
        _time += TimeSpan.FromSeconds(seconds);
        _root.Plenk.Get<Scheduler>().Update();
        Stage.Run((float)seconds);
    }

    /// <summary>Waits for answers of the back end, which take as long as they take.</summary>
    public void Until(Func<bool> condition)
    {
        var start = Stopwatch.GetTimestamp();
        while (!condition())
        {
            if (Stopwatch.GetElapsedTime(start) > Patience)
                throw new TimeoutException("What the test waits for doesn't happen.");
            _mainThread.RunAll();
            Stage.Frame();
        }
    }

    private static Task Nothing(HttpContext http) => http.Response.WriteAsync("{}");

    public void Dispose()
    {
        _root.Dispose();
        _root.Plenk.Dispose();
        Stage.Dispose();
        Task.Run(async () => await BackEnd.DisposeAsync()).GetAwaiter().GetResult();
    }
}
