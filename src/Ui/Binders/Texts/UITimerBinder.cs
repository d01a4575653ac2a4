using Brisko.Core.QLogger;
using Brisko.Schedulers;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Binds another binder again whenever the time that it shows looks different: every second, or once an hour where only
/// hours show.
/// </summary>
public sealed class UITimerBinder : UIBinderBase
{
    private const float Second = 0.99f;
    private const int AllParts = 4;

    private static readonly long[] SecondsOf = [1, 60, 3600, 86400];

    private long _timeInSeconds;
    private long _timeAtBind;
    private TimeSpan _boundAt;
    private ScheduledAction? _nextBindAction;

    /// <summary>The time has changed while nobody saw it.</summary>
    private bool _isStale;

    [Set, RequireField]
    public UIBinderBase? Target { get; set; }

    /// <summary>The duration in a localised label says what it is about.</summary>
    [Set]
    public bool DetectPropertyFromLocLabel { get; set; }

    /// <summary>Seconds, or a time span.</summary>
    [Set]
    public PropertyIndexPair TimerProperty { get; set; }

    /// <summary>How many units the target shows.</summary>
    [Set]
    public int TargetTimerPartLimit { get; set; } = 1;

    /// <summary>The time passes instead of running out.</summary>
    [Set]
    public bool IsIncreasing { get; set; }

    [Set]
    public bool ForceBindOnBind { get; set; }

    /// <summary>Nothing is written while this says that nobody sees it.</summary>
    [Set]
    public CanvasGroupTracker? CanvasGroupTracker { get; set; }

    private static Scheduler? Scheduler => ModelRoot?.RealtimeScheduler;

    private bool IsActivelyTiming =>
        IsOn && (_timeInSeconds >= 1 || IsIncreasing) && CanvasGroupTracker.OrNull()?.IsVisible() != false;

    protected override void OnCreated()
    {
        base.OnCreated();
        if (!DetectPropertyFromLocLabel || Target is not UILocLabelBinder label)
            return;
        if (Array.Find(label.BindProperties, static one => one.Type == ReplacementType.Timer) is { } timer)
            (TimerProperty, TargetTimerPartLimit) = (timer.PropertyName, timer.TimerPartLimit);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (_isStale)
            Target.OrNull()?.ForceBind();
        _isStale = false;
        ScheduleNextUpdate();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        CancelNextUpdate();
    }

    protected override void OnBind()
    {
        if (!TimerProperty.IsBound)
            return;
        _timeAtBind = ReadSeconds();
        _boundAt = Scheduler?.Elapsed ?? default;
        if (ForceBindOnBind)
            Target.OrNull()?.ForceBind();
        ScheduleNextUpdate();
    }

    private long ReadSeconds()
    {
        switch (GetPropertyValue<object>(TimerProperty))
        {
            case int seconds:
                return seconds;
            case long seconds:
                return seconds;
            case TimeSpan span:
                return (long)span.TotalSeconds;
            case null:
                return 0;
            case var other:
                Log<UITimerBinder>.Error(
                    "timerProperty {0} with value {1} is invalid - should pass an integer (seconds) or timespan",
                    TimerProperty.PropertyName,
                    other
                );
                return 0;
        }
    }

    private void TimerUpdate()
    {
        _nextBindAction = null;
        _isStale = !IsActivelyTiming;
        if (_isStale)
            return;
        Target.OrNull()?.ForceBind();
        ScheduleNextUpdate();
    }

    // Only one is pending, however often it is switched off and on.
    private void ScheduleNextUpdate()
    {
        if (Scheduler is not { } scheduler)
            return;
        CancelNextUpdate();
        var passed = (scheduler.Elapsed - _boundAt).TotalSeconds;
        _timeInSeconds = (long)Math.Round(_timeAtBind + (IsIncreasing ? passed : -passed));
        var next = new ScheduledAction(scheduler.Elapsed + TimeSpan.FromSeconds(SecondsToNextUpdate()), TimerUpdate);
        _nextBindAction = next;
        scheduler.Schedule(next);
    }

    private void CancelNextUpdate()
    {
        if (_nextBindAction is { } next)
            Scheduler?.Cancel(next);
        _nextBindAction = null;
    }

    // Until the smallest unit that shows changes.
    private double SecondsToNextUpdate()
    {
        var largest = Math.Max(Array.FindLastIndex(SecondsOf, unit => _timeInSeconds > unit), 0);
        var smallest = Math.Min(largest - TargetTimerPartLimit + 1, SecondsOf.Length - 1);
        if (TargetTimerPartLimit >= AllParts || smallest <= 0)
            return Second;
        var unit = SecondsOf[smallest];
        var rest = _timeInSeconds % unit;
        return rest == 0 ? unit
            : IsIncreasing ? unit - rest
            : rest + 1;
    }
}
