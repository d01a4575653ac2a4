using Brisko.Core.QLogger;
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

    private long _timeInSeconds;
    private long _timeAtBind;

    private long _boundAt;
    private Moments? _moments;

    /// <summary>The time has changed while nobody saw it.</summary>
    private bool _isLate;

    /// <summary>The localised label beside it, where a template names no other.</summary>
    [Set, RequireField]
    public UIBinderBase? Target
    {
        get => field ?? Object.Get<UILocLabelBinder>();
        set;
    }

    /// <summary>The duration in a localised label says what it is about, though another property is named.</summary>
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

    protected override void OnCreated()
    {
        base.OnCreated();
        // The target's object may have other binders before it.
        if (
            TimerProperty.IsBound && !DetectPropertyFromLocLabel
            || Target.OrNull()?.Object.Get<UILocLabelBinder>() is not { } label
        )
            return;
        Target = label;
        if (Array.Find(label.BindProperties, static one => one.Type == ReplacementType.Timer) is { } timer)
            (TimerProperty, TargetTimerPartLimit) = (timer.PropertyName, timer.TimerPartLimit);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (_isLate)
            Target.OrNull()?.ForceBind();
        ScheduleNextUpdate();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        _moments?.Dispose();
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

    private void HandleTime(object? sender, EventArgs? e)
    {
        if (HostViewModel is { IsResting: true })
            return;
        _isLate = !IsOn || CanvasGroupTracker.OrNull()?.IsVisible() == false;
        if (_isLate)
            return;
        Target.OrNull()?.ForceBind();
        ScheduleNextUpdate();
    }

    private void ScheduleNextUpdate()
    {
        _isLate = false;
        var now = TimeUtils.ServerUnixMS();
        var passed = (now - _boundAt) / (double)TimeUtils.SecondInMillis;
        _timeInSeconds = (long)Math.Round(_timeAtBind + (IsIncreasing ? passed : -passed));
        if (_moments is null && ModelRoot?.RealtimeScheduler is { } scheduler)
        {
            _moments = new Moments(scheduler);
            _moments.Changed += HandleTime;
        }
        if (_timeInSeconds >= 1 || IsIncreasing)
            _moments?.HasComeMS(now + (long)(SecondsToNextUpdate() * TimeUtils.SecondInMillis));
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
