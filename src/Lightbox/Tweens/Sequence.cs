namespace Lightbox;

/// <summary>Tweens, pauses and calls along one line of time; it moves what it holds, forwards and backwards.</summary>
public sealed class Sequence : Tween
{
    private const double BeforeStart = -1;

    private readonly record struct Entry(double At, Tween? Tween, Action? Call);

    // By their times; what was put in first comes first.
    private readonly List<Entry> _entries = [];

    // Where it stands within the pass; before the start, calls at the very start are still to come.
    private double _at = BeforeStart;
    private double _lastStart;

    public Sequence() => Easing = new(Ease.Linear, Easing.DefaultOvershoot, 0);

    /// <summary>Behind everything that is there.</summary>
    public Sequence Append(Tween tween) => Insert((float)Cycle, tween);

    /// <summary>Together with what was put in last.</summary>
    public Sequence Join(Tween tween) => Insert((float)_lastStart, tween);

    public Sequence Insert(float at, Tween tween)
    {
        if (!IsActive || !tween.IsActive || tween.IsOwned)
            return this;
        tween.BeOwned();
        Add(new Entry(at, tween, null));
        Cycle = Math.Max(Cycle, at + tween.Span);
        return this;
    }

    /// <summary>A pause at the end.</summary>
    public Sequence Gap(float seconds)
    {
        if (IsActive)
            Cycle += seconds;
        return this;
    }

    public Sequence Call(Action action) => CallAt((float)Cycle, action);

    public Sequence CallAt(float at, Action action)
    {
        if (!IsActive)
            return this;
        Add(new Entry(at, null, action));
        Cycle = Math.Max(Cycle, at);
        return this;
    }

    private protected override void OnStarted() { }

    private protected override void OnMoved(double from, double to, bool jumps)
    {
        var (pass, _) = Locate(from);
        var (lastPass, seconds) = Locate(to);
        while (pass != lastPass)
        {
            var forwards = pass < lastPass;
            if (!Go(pass, forwards ? Cycle : 0, jumps))
                return;
            pass += forwards ? 1 : -1;
            if (LoopKind == LoopKind.BackAndForth)
                continue;
            OnReset();
            if (!forwards)
                Go(pass, Cycle, jumps: true);
        }
        Go(lastPass, seconds, jumps);
    }

    private protected override void OnReset()
    {
        for (var i = _entries.Count - 1; i >= 0; i--)
            _entries[i].Tween?.Reset();
        _at = BeforeStart;
    }

    private protected override void OnKilled()
    {
        foreach (var entry in _entries)
            entry.Tween?.Kill();
    }

    private void Add(Entry entry)
    {
        var index = _entries.FindLastIndex(other => other.At <= entry.At) + 1;
        _entries.Insert(index, entry);
        _lastStart = entry.At;
    }

    /// <returns>False when a call ended the sequence or took it elsewhere: then nothing further moves.</returns>
    private bool Go(int pass, double seconds, bool jumps)
    {
        var to = Math.Clamp(ShareAt(pass, seconds), 0, 1) * Cycle;
        var from = _at;
        _at = to;
        if (to >= from)
        {
            for (var i = 0; i < _entries.Count && _entries[i].At <= to && IsStill(to); i++)
                Move(_entries[i], to, passed: _entries[i].At > from && !jumps, jumps);
        }
        else
        {
            for (var i = _entries.Count - 1; i >= 0 && IsStill(to); i--)
                Move(_entries[i], to, passed: _entries[i].At < from && _entries[i].At >= to && !jumps, jumps);
        }
        return IsStill(to);
    }

    private bool IsStill(double at) => IsActive && _at == at;

    private void Move(Entry entry, double to, bool passed, bool jumps)
    {
        if (passed)
            Listeners.Call(entry.Call);
        entry.Tween?.Follow(to - entry.At, jumps);
    }
}
