using Brisko.Core.QLogger;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Brisko.Metrics.Analytics;
using Lexaloo.App;
using Lexaloo.Common.CrashReports;
using Lexaloo.Common.Events;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets a device that is too slow for all movements go without some of them.</summary>
public sealed class PerformanceManager
    : PersistentInjectableBase,
        IPerformanceManager,
        ITickedManager,
        IEventSubscriber<DidNavigateEvent>
{
    private readonly AnalyticsService _analytics;
    private readonly PerformanceLevelController _frames = new();
    private EventHandle<DidNavigateEvent>? _navigated;
    private NavigationRoot _root;
    private string _screen = "";
    private string? _dialog;
    private bool _isDialogStackStable = true;

    public PerformanceManager(AnalyticsService analytics)
    {
        _analytics = analytics;
        GameEventBus.Instance.Subscribe(this, ref _navigated);
        Init();
    }

    public void MarkTopDialogsShowing(string? normalDialogName, string? secondaryDialogName)
    {
        _dialog = normalDialogName;
        TellPhase();
        _frames.Reset();
        CrashReporter.LeaveBreadcrumb("Dialogs", $"{normalDialogName} {secondaryDialogName}");
    }

    public void MarkDialogStackStability(bool isStable) => _isDialogStackStable = isStable;

    public void OnEvent(DidNavigateEvent eventData)
    {
        _root = eventData.ToRoute.Route.Root;
        _screen = _root == NavigationRoot.Gameboard ? "" : $"{eventData.ToRoute.RouteName}";
        TellPhase();
        _frames.Reset();
        SetTargetRate();
        CrashReporter.LeaveBreadcrumb("Route", eventData.ToRoute.RouteName.ToString());
    }

    /// <summary>Frames after a rest, and while screens change, say nothing about the device.</summary>
    public void Update()
    {
        if (Clock.HasRested || !_isDialogStackStable || _root < NavigationRoot.App)
            return;
        _analytics.TrackFrameTime(Clock.RealDelta * 1000);
        if (_dialog is not null)
            return;
        if (
            !_frames.Add(Clock.RealDelta, Clock.TargetRate)
            || PerformanceFeatures.PerformanceLevel == PerformanceLevel.Low
        )
            return;
        _analytics.CalculateFrameTimesAndSendImmediate();
        PerformanceFeatures.PerformanceLevel--;
        Log<PerformanceManager>.Info("The device is slow: {0}", PerformanceFeatures.PerformanceLevel);
        SetTargetRate();
    }

    protected override void Dispose(bool disposing)
    {
        GameEventBus.Instance.Unsubscribe(ref _navigated);
        base.Dispose(disposing);
    }

    private void TellPhase()
    {
        if (_root >= NavigationRoot.App)
            _analytics.SetPhase(
                _root == NavigationRoot.Gameboard ? GamePhase.InGame : GamePhase.InMainMenu,
                _dialog is null ? _screen : $"{_screen} dlg={_dialog}"
            );
    }

    private void SetTargetRate() =>
        Clock.TargetRate =
            _root == NavigationRoot.Gameboard
                ? PerformanceFeatures.TargetGameboardFPS
                : PerformanceFeatures.TargetUIFPS;
}
