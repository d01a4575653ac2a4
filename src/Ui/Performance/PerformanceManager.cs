/*
 * Measures frames, lowers the performance level of a device that stays slow, and adds session data
 * to logs and metrics. Update drops frames that tell nothing, hands the others to analytics and,
 * while no dialog is open, to _frames; when that reports slowness, the level falls by one and the
 * target rate is set anew. Navigation, dialogs and pauses reset the count, so that one place is
 * measured at a time. The experiments decide through ChooseWhatIsMeasured what is tracked.
 */
using System.Globalization;
using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;
using Brisko.Metrics.Analytics;
using Brisko.ObservableFramework;
using Brisko.Plenk.Services.Log;
using Lexaloo.App;
using Lexaloo.Common.CrashReports;
using Lexaloo.Common.Loading;
using Lexaloo.Game;
using Lightbox;
using LogEntry = Brisko.Plenk.Services.Log.LogEntry;

namespace Lexaloo.Ui;

/// <summary>
/// Lets a device that is too slow for all movements go without some of them, and tells developers how the game runs there.
/// </summary>
public sealed class PerformanceManager
    : PersistentInjectableBase,
        IPerformanceLog,
        ITickedManager,
        IPausedManager,
        IExvoCustomAttributesProvider,
        IEventSubscriber<DidNavigateEvent>
{
    /// <summary>In seconds. While a machine sleeps, some clocks go on, and the night looks like one frame.</summary>
    private const float LongestFrame = 10;

    private readonly AnalyticsService _analytics;
    private readonly SharedState _measured;
    private readonly TelemetryHandleFactory _telemetry;
    private readonly LogServiceBase _log;
    private readonly ExvoManager _experiments;
    private readonly AppInfo _app;
    private readonly PerformanceLevelController _frames = new();
    private NavigationRoot _root;
    private string _screen = "";
    /// <summary>
    /// Null while no dialog is on top; only then do frames count towards a lower level.
    /// </summary>
    private string? _dialog;
    private bool _isDialogStackStable = true;

    /// <summary>The first one after the app was in the background came late.</summary>
    private int _lastIgnoredFrame;

    public PerformanceManager(
        AnalyticsService analytics,
        SharedState measured,
        TelemetryHandleFactory telemetry,
        LogServiceBase log,
        ExvoManager experiments,
        AppInfo app
    )
    {
        (_analytics, _measured, _telemetry) = (analytics, measured, telemetry);
        (_log, _experiments, _app) = (log, experiments, app);
        measured.LogNewMetric += OnLogNewMetric;
        experiments.AddAttributeProvider(this);
        telemetry.PerformanceLog = this;
        telemetry.IsResponseMeasured = MayComeInEitherEncoding;
        // With invokeNow the action runs during construction and reads _analytics, _telemetry and
        // _experiments, so the fields must be set before this.
        Own(new DataFlowAction(ChooseWhatIsMeasured, invokeNow: true, experiments.CurrentState));
        Events.Add<DidNavigateEvent>(this);
        Init();
    }

    /// <summary>What the service itself says of the device is all that is told of it.</summary>
    public void LogToSplunk(string index, Dictionary<string, object?> fields)
    {
        // The same switch turns off frame tracking in ChooseWhatIsMeasured.
        if (!IsMeasured("enabled"))
            return;
        AddSessionInfoToFields(fields);
        _log.Log(new LogEntry(index, fields));
    }

    public IReadOnlyDictionary<string, string> ProvideAttributes()
    {
        // Longer by shorter side gives the same ratio however the device is held: 2400 x 1080 and
        // 1080 x 2400 are both about 2.22. The invariant culture keeps the decimal point in every
        // language.
        var (longer, shorter) = (Math.Max(Display.Width, Display.Height), Math.Min(Display.Width, Display.Height));
        return new Dictionary<string, string>
        {
            ["request.custom.low_end_device"] = $"{PerformanceFeatures.PerformanceLevel == PerformanceLevel.Low}",
            ["request.custom.aspectRatio"] = ((float)longer / shorter).ToString(CultureInfo.InvariantCulture),
        };
    }

    /// <summary>Says what the player looks at while the game is slow, by the ids of the dialogs' rows.</summary>
    public void MarkTopDialogsShowing(string? normalDialogName, string? secondaryDialogName)
    {
        // Only the normal dialog sets the phase and stops the count for a lower level; the
        // secondary one just goes into the breadcrumb.
        _dialog = normalDialogName;
        TellPhase();
        _frames.Reset();
        CrashReporter.LeaveBreadcrumb("Dialogs", $"{normalDialogName} {secondaryDialogName}");
    }

    public void MarkDialogStackStability(bool isStable) => _isDialogStackStable = isStable;

    public void HandleApplicationPause(bool isPaused)
    {
        // Drops this frame and the next: after a call at frame 100, Update measures again from
        // 102.
        _lastIgnoredFrame = Clock.Frame + 1;
        _frames.Reset();
    }

    /// <summary>Whoever looks into another window may want to read there how smoothly this one ran.</summary>
    public void TellFrames() => _analytics.CalculateFrameTimesAndSendImmediate();

    public void OnEvent(DidNavigateEvent eventData)
    {
        _root = eventData.ToRoute.Route.Root;
        _screen = _root == NavigationRoot.Gameboard ? "" : $"{eventData.ToRoute.RouteName}";
        // Reads _root and _screen, so both must be set by now.
        TellPhase();
        _frames.Reset();
        SetTargetRate();
        CrashReporter.LeaveBreadcrumb("Route", eventData.ToRoute.RouteName.ToString());
    }

    /// <summary>
    /// Frames after a rest, in the background, where they come slowly, and while screens change, say nothing about the
    /// device.
    /// </summary>
    public void Update()
    {
        // The last condition relies on the order of NavigationRoot: roots below App are not
        // measured.
        if (
            Clock.HasRested
            || Clock.Scale == 0
            || Clock.RealDelta > LongestFrame
            || Clock.Frame <= _lastIgnoredFrame
            || !_isDialogStackStable
            || _root < NavigationRoot.App
        )
            return;
        // Seconds become milliseconds: 0.016 is passed as 16.
        _analytics.TrackFrameTime(Clock.RealDelta * 1000);
        // Frames under a dialog reach analytics but never lower the level.
        if (_dialog is not null)
            return;
        // Add must run for each frame that gets here, as it does the counting. It returns true
        // after three slow intervals in a row, each just over 10 seconds; at a target of 60, slow
        // means under 54 frames a second. Low is the last level, and a further step would leave
        // the enum.
        if (
            !_frames.Add(Clock.RealDelta, Clock.TargetRate)
            || PerformanceFeatures.PerformanceLevel == PerformanceLevel.Low
        )
            return;
        // The frame times gathered so far belong to the old level, so they are sent before it
        // falls.
        _analytics.CalculateFrameTimesAndSendImmediate();
        PerformanceFeatures.PerformanceLevel--;
        Counters.Count("performance", "device_throttle", $"{PerformanceFeatures.PerformanceLevel}", value: 1);
        Log<PerformanceManager>.Info("The device is slow: {0}", PerformanceFeatures.PerformanceLevel);
        // The clock does not follow the level by itself. From High to Med the target falls from 60
        // to 30 outside the board, while the board keeps 60 until Low.
        SetTargetRate();
    }

    protected override void Dispose(bool disposing)
    {
        // Otherwise the shared state would go on calling this manager, and keep it in memory.
        _measured.LogNewMetric -= OnLogNewMetric;
        base.Dispose(disposing);
    }

    /// <summary>How smoothly the game runs says little without what it aimed at.</summary>
    private void OnLogNewMetric(PerformanceMetric metric)
    {
        // The metric must have a category, and a gamePhase too if it passes the check below, since
        // reading a missing key throws. Metrics with either prefix stay as they came; the others
        // are changed in place.
        var category = $"{metric.Fields["category"]}";
        if (
            category.StartsWith("event_", StringComparison.Ordinal)
            || category.StartsWith("codeFlow_", StringComparison.Ordinal)
        )
            return;
        AddSessionInfoToFields(metric.Fields);
        metric.Fields["discard"] = LoadingProfiler.Instance.DiscardLoadingProfile;
        metric.Fields["targetFPS"] = $"{metric.Fields["gamePhase"]}".StartsWith(
            $"{GamePhase.InGame}",
            StringComparison.Ordinal
        )
            ? PerformanceFeatures.TargetGameboardFPS
            : PerformanceFeatures.TargetUIFPS;
    }

    /// <summary>
    /// Writes into the caller's dictionary and replaces values already there under these keys.
    /// </summary>
    private void AddSessionInfoToFields(Dictionary<string, object?> fields)
    {
        fields["sessionId"] = CrashReporter.Session;
        fields["appSku"] = _app.ShortSkuName;
        fields["appType"] = _app.AppType;
        fields["appVersion"] = _app.BuildFullVersion;
        fields["buildNumber"] = _app.BuildNumber;
        fields["performanceLevel"] = PerformanceFeatures.PerformanceLevel.ToString();
        fields["appTime"] = Clock.RealNow;
    }

    /// <summary>
    /// Runs again when the experiments' state changes. Frame tracking and breadcrumbs are set each
    /// time, with true as the default; telemetry and the loading profiler keep their settings until
    /// network data is there.
    /// </summary>
    private void ChooseWhatIsMeasured()
    {
        _analytics.TracksFrames = IsMeasured("enabled");
        CrashReporter.LeavesBreadcrumbs = AreLeft("emit_breadcrumbs");
        if (_experiments.CurrentState.Value != ExvoManager.State.NetworkDataAvailable)
            return;
        _telemetry.SetMetricFireTelemetryEnabled(IsMeasured("network_telemetry_enabled"));
        LoadingProfiler.Instance.SetBreadcrumbConfig(
            AreLeft("emit_default_loadsteps"),
            AreLeft("emit_plenk_loadsteps"),
            AreLeft("emit_injectable_loadsteps")
        );
    }

    /// <summary>All breadcrumbs are, unless the back end says otherwise.</summary>
    private bool AreLeft(string which) =>
        _experiments.GetOptimization(ExvoOptimizations.BreadcrumbConfig)?.GetOrDefaultVariable(which, true) ?? true;

    /// <summary>Of this player, unless the back end says otherwise.</summary>
    private bool IsMeasured(string what) =>
        _experiments.GetOptimization(ExvoOptimizations.PerformanceTracking)?.GetOrDefaultVariable(what, true) ?? true;

    /// <summary>
    /// False when the experiment, its list or the id in it is missing, unlike the switches above,
    /// which default to true.
    /// </summary>
    private bool MayComeInEitherEncoding(string requestId) =>
        _experiments
            .GetOptimization(ExvoOptimizations.ProtobufEncodedEndpoints)
            ?.GetJSONVariable<List<string>>("endpoints")
            ?.Contains(requestId) == true;

    /// <summary>
    /// A dialog is added to the screen's name: "Games" with dialog "Settings" gives "Games
    /// dlg=Settings". Below App the phase stays as it was.
    /// </summary>
    private void TellPhase()
    {
        if (_root >= NavigationRoot.App)
            _analytics.SetPhase(
                _root == NavigationRoot.Gameboard ? GamePhase.InGame : GamePhase.InMainMenu,
                _dialog is null ? _screen : $"{_screen} dlg={_dialog}"
            );
    }

    /// <summary>
    /// Depends on both _root and the performance level, so it must be called after either changes.
    /// </summary>
    private void SetTargetRate() =>
        Clock.TargetRate =
            _root == NavigationRoot.Gameboard
                ? PerformanceFeatures.TargetGameboardFPS
                : PerformanceFeatures.TargetUIFPS;
}
