using Brisko.Core.QLogger;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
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
    private readonly PerformanceLevelController _frames = new();
    private EventHandle<DidNavigateEvent>? _navigated;
    private NavigationRoot _root;
    private bool _isDialogShowing;
    private bool _isDialogStackStable = true;

    public PerformanceManager()
    {
        GameEventBus.Instance.Subscribe(this, ref _navigated);
        Init();
    }

    public void MarkTopDialogsShowing(string? normalDialogName, string? secondaryDialogName)
    {
        _isDialogShowing = normalDialogName is not null;
        _frames.Reset();
        CrashReporter.LeaveBreadcrumb("Dialogs", $"{normalDialogName} {secondaryDialogName}");
    }

    public void MarkDialogStackStability(bool isStable) => _isDialogStackStable = isStable;

    public void OnEvent(DidNavigateEvent eventData)
    {
        _root = eventData.ToRoute.Route.Root;
        _frames.Reset();
        SetTargetRate();
        CrashReporter.LeaveBreadcrumb("Route", eventData.ToRoute.RouteName.ToString());
    }

    /// <summary>Frames after a rest, and while screens change, say nothing about the device.</summary>
    public void Update()
    {
        if (Clock.HasRested || !_isDialogStackStable || _isDialogShowing || _root < NavigationRoot.App)
            return;
        if (
            !_frames.Add(Clock.RealDelta, Clock.TargetRate)
            || PerformanceFeatures.PerformanceLevel == PerformanceLevel.Low
        )
            return;
        PerformanceFeatures.PerformanceLevel--;
        Log<PerformanceManager>.Info("The device is slow: {0}", PerformanceFeatures.PerformanceLevel);
        SetTargetRate();
    }

    protected override void Dispose(bool disposing)
    {
        GameEventBus.Instance.Unsubscribe(ref _navigated);
        base.Dispose(disposing);
    }

    private void SetTargetRate() =>
        Clock.TargetRate =
            _root == NavigationRoot.Gameboard
                ? PerformanceFeatures.TargetGameboardFPS
                : PerformanceFeatures.TargetUIFPS;
}
