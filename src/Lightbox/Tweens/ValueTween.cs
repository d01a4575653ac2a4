using System.Numerics;

namespace Lightbox;

/// <summary>A tween of one value, from what it is when the tween starts.</summary>
public abstract class ValueTween : Tween
{
    internal abstract void RunFrom(object? start);
    internal abstract void BeRelative();
    internal bool IsWhole { get; set; }
}

/// <summary>Reads and writes the value through its owner, so that the functions can be shared.</summary>
internal sealed class ValueTween<TOwner, T> : ValueTween
{
    private readonly TOwner _owner;
    private readonly Func<TOwner, T> _get;
    private readonly Action<TOwner, T> _set;
    private readonly Blend<T> _blend;
    private T _start = default!;
    private T _end;
    private bool _knowsStart;
    private bool _isRelative;

    public ValueTween(TOwner owner, Func<TOwner, T> get, Action<TOwner, T> set, T end, float seconds, Blend<T> blend)
    {
        (_owner, _get, _set, _end, _blend) = (owner, get, set, end, blend);
        Cycle = Math.Max(seconds, 0);
        Target = owner as StageItem;
    }

    internal override void RunFrom(object? start)
    {
        var now = _get(_owner);
        if (start is not null)
            _start = Convert(start);
        else
            (_start, _end) = (_isRelative ? _blend.Add(now, _end) : _end, now);
        _isRelative &= start is not null;
        _knowsStart = true;
        _set(_owner, _start);
    }

    internal override void BeRelative() => _isRelative = true;

    internal override void GoOnLike(Tween other)
    {
        if (other is not ValueTween<TOwner, T> same)
            return;
        base.GoOnLike(other);
        (_start, _end, _knowsStart, _isRelative) = (same._start, same._end, same._knowsStart, same._isRelative);
    }

    private protected override void OnStarted()
    {
        if (!_knowsStart)
            _start = _get(_owner);
        _knowsStart = true;
        _end = _isRelative ? _blend.Add(_start, _end) : _blend.Aim(_start, _end);
    }

    private protected override void OnMoved(double from, double to, bool jumps)
    {
        var (pass, seconds) = Locate(to);
        Show(ShareAt(pass, seconds) + (LoopKind == LoopKind.Incremental ? pass : 0));
    }

    private protected override void OnReset() => Show(0);

    private void Show(float share)
    {
        var value = _blend.Between(_start, _end, share);
        _set(_owner, IsWhole ? _blend.Round(value) : value);
    }

    // A plain number stands for equal parts.
    private static T Convert(object value) =>
        value is T fits ? fits
        : typeof(T) == typeof(Vector3) ? (T)(object)new Vector3(System.Convert.ToSingle(value))
        : typeof(T) == typeof(Vector2) ? (T)(object)new Vector2(System.Convert.ToSingle(value))
        : (T)System.Convert.ChangeType(value, typeof(T));
}
