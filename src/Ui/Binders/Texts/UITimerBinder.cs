using Brisko.Core.QLogger;
using Brisko.Schedulers;
using Lexaloo.Common.Time;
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

    /// <summary>After the moment in which a unit changes. Just before it, the old one would be written for as long again.</summary>
    private const double Margin = 0.1;

    private static readonly long[] SecondsOf = [1, 60, 3600, 86400];

    /// <summary>The scheduler's clock may stand still while the device sleeps.</summary>
    private static readonly TimeSpan LongestWait = TimeSpan.FromMinutes(1);

    private long _timeInSeconds;
    private long _timeAtBind;

    private long _boundAt;

    /// <summary>By the clock that gives the time itself. If it lies behind, that has changed while nobody saw it.</summary>
    private long _changesAt;

    /// <summary>When that was found. Somebody may put the clock back.</summary>
    private long _foundAt;
    private ScheduledAction? _nextBindAction;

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

    private bool HasChanged => TimeUtils.ServerUnixMS() is var now && (now >= _changesAt || now < _foundAt);

    private bool IsActivelyTiming =>
        IsOn && (_timeInSeconds >= 1 || IsIncreasing) && CanvasGroupTracker.OrNull()?.IsVisible() != false;

    protected override void OnCreated()
    {
        base.OnCreated();
        // The target's object may have other binders before it.
        if (!DetectPropertyFromLocLabel || Target.OrNull()?.Object.Get<UILocLabelBinder>() is not { } label)
            return;
        Target = label;
        if (Array.Find(label.BindProperties, static one => one.Type == ReplacementType.Timer) is { } timer)
            (TimerProperty, TargetTimerPartLimit) = (timer.PropertyName, timer.TimerPartLimit);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (_changesAt > 0 && HasChanged)
            Target.OrNull()?.ForceBind();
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
        _boundAt = TimeUtils.ServerUnixMS();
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
        if (!HasChanged)
            AwaitChange();
        else if (IsActivelyTiming)
        {
            Target.OrNull()?.ForceBind();
            ScheduleNextUpdate();
        }
    }

    // Only one is pending, however often it is switched off and on.
    private void ScheduleNextUpdate()
    {
        CancelNextUpdate();
        var now = TimeUtils.ServerUnixMS();
        var passed = (now - _boundAt) / (double)TimeUtils.SecondInMillis;
        _timeInSeconds = (long)Math.Round(_timeAtBind + (IsIncreasing ? passed : -passed));
        (_foundAt, _changesAt) = (now, now + (long)(SecondsToNextUpdate() * TimeUtils.SecondInMillis));
        AwaitChange();
    }

    private void AwaitChange()
    {
        if (Scheduler is not { } scheduler)
            return;
        var wait = TimeSpan.FromMilliseconds(TimeUtils.MillisUntil(_changesAt));
        var next = new ScheduledAction(scheduler.Elapsed + (wait < LongestWait ? wait : LongestWait), TimerUpdate);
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
        return (IsIncreasing ? unit - rest : rest + 1) + Margin;
    }
}
