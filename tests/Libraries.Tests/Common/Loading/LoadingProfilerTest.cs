using Brisko.Core;
using Brisko.Core.Util;
using Brisko.Singleton;
using Lexaloo.Common.Loading;

namespace Lexaloo.Tests.Loading;

public sealed class LoadingProfilerTest : IDisposable
{
    private readonly ManualTime _time = new();
    private readonly InMemoryPreferences _preferences = new();
    private readonly RecordedLog _log = new();
    private readonly RecordedCrashReports _reports = new();

    public void Dispose()
    {
        _reports.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void The_start_of_the_app_is_told_as_a_tree_of_steps()
    {
        var profiler = new LoadingProfiler(_preferences, _time);
        profiler.BeginLoadingStep("AppLoad", forceBreadcrumb: true);
        Step("Catalog", seconds: 1);
        Step("DLCTier0", seconds: 2);
        Assert.Equal("AppLoad", profiler.GetCurrentSampleName());

        // Managers initialise side by side, so their times are nobody's.
        profiler.BeginProfilingInjectables();
        Step("GamesManager", seconds: 3, SampleType.Injectable);
        profiler.BeginLoadingStep("ChatManager", SampleType.Injectable);
        profiler.BeginLoadingStep("ClubManager", SampleType.Injectable);
        profiler.EndLoadingStep("ChatManager");
        profiler.EndLoadingStep("ClubManager");
        profiler.EndProfilingInjectables();
        Assert.Equal("AppLoad", profiler.GetCurrentSampleName());
        profiler.BeginLoadingStep("login");
        profiler.EndLoadingStep("AppLoad");

        var record = Report(profiler);
        Assert.Equal(
            "\nAppLoad  total=6.000  self=3.000\n"
                + "  Catalog  total=1.000  self=1.000\n"
                + "  DLCTier0  total=2.000  self=2.000\n",
            record["DefaultProfile"]
        );
        Assert.Equal(
            ("6.000", "3.000", "0.000"),
            (record["DefaultExcSum"], record["InjStopwatch"], record["PlenkStopwatch"])
        );
        Assert.Equal((true, false, "iPad"), (record["TimedOut"], record["Discard"], record["device"]));
        profiler.WarnIfIncompleteLoadingSamples();
        Assert.Equal(["Incomplete 'Default' sample for 'login'"], _log.Texts);

        void Step(string name, int seconds, SampleType type = SampleType.Default)
        {
            profiler.BeginLoadingStep(name, type);
            _time.Advance(TimeSpan.FromSeconds(seconds));
            profiler.EndLoadingStep(name);
        }
    }

    private sealed class SlowService;

    private sealed class FastService;

    [Fact]
    public void The_slowest_services_of_the_kit_are_named()
    {
        var profiler = new LoadingProfiler(_preferences, _time);
        profiler.BeginProfilingPlenkInitialization();
        var builder = new Plenk.Builder(new PlenkSettings("lexaloo", "lexaloo", "1.0"));
        builder.SetFactory(_ => Take(new FastService(), seconds: 1));
        builder.SetFactory(kit =>
        {
            kit.Get<FastService>();
            BuildElsewhere();
            return Take(new SlowService(), seconds: 2);
        });
        builder.Build(validateDependencyUnions: false).Dispose();
        profiler.EndProfilingPlenkInitialization();

        var record = Report(profiler);
        Assert.Equal("3.000", record["PlenkStopwatch"]);
        var steps = Assert.IsType<Dictionary<string, string>>(record["PlenkTopExcSteps"]);
        Assert.Equal(
            [$"{typeof(SlowService)} 2.000", $"{typeof(FastService)} 1.000"],
            steps.Take(2).Select(static step => $"{step.Key} {step.Value}")
        );
        Assert.DoesNotContain(typeof(object).ToString(), steps.Keys);

        static void BuildElsewhere()
        {
            var kit = new Plenk.Builder(new PlenkSettings("other", "other", "1.0"));
            kit.SetFactory(static _ => new object());
            var thread = new Thread(() => kit.Build(validateDependencyUnions: false).Dispose());
            thread.Start();
            thread.Join();
        }

        T Take<T>(T service, int seconds)
        {
            _time.Advance(TimeSpan.FromSeconds(seconds));
            return service;
        }
    }

    [Fact]
    public void A_step_that_begins_again_replaces_the_old_one()
    {
        var profiler = new LoadingProfiler(_preferences, _time);
        profiler.BeginLoadingStep("authenticate");
        _time.Advance(TimeSpan.FromSeconds(1.5));
        profiler.EndLoadingStep("authenticate");

        profiler.BeginLoadingStep("authenticate");

        Assert.Equal(["Duplicate Step for 'authenticate'; discarding previous 1.500 sec"], _log.Texts);
        Assert.Throws<KeyNotFoundException>(() => profiler.EndLoadingStep("login"));
    }

    [Fact]
    public void Breadcrumbs_are_chosen_for_the_next_start()
    {
        var profiler = new LoadingProfiler(_preferences, _time);
        profiler.SetBreadcrumbConfig(emitForDefault: false, emitForPLENK: true, emitForInjectable: true);
        profiler.BeginLoadingStep("first");

        profiler = new LoadingProfiler(_preferences, _time);
        profiler.BeginLoadingStep("second");
        profiler.EndLoadingStep("second");
        profiler.BeginLoadingStep("third", forceBreadcrumb: true);
        profiler.EndLoadingStep("third");

        Assert.Equal(
            [
                "Begin Loading Step; details=first",
                "Begin Loading Step; details=third",
                "End Loading Step; details=third",
            ],
            _reports.Breadcrumbs
        );
    }

    [Fact]
    public void Steps_may_be_measured_where_no_app_has_started()
    {
        var previous = Singleton<LoadingProfiler>.Replace(null);

        LoadingProfiler.Instance.BeginLoadingStep("Manifest");

        Assert.Equal("Manifest", LoadingProfiler.Instance.GetCurrentSampleName());
        Singleton<LoadingProfiler>.Replace(previous);
    }

    private static Dictionary<string, object?> Report(LoadingProfiler profiler)
    {
        Dictionary<string, object?> record = [];
        profiler.LogLoadingMetricsToSplunk(
            timedOut: true,
            new Dictionary<string, object?> { ["device"] = "iPad" },
            (name, fields) =>
            {
                Assert.Equal("LoadingInfo", name);
                record = fields;
            }
        );
        return record;
    }
}
