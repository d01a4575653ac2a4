using System.Collections;

namespace Lightbox;

/// <summary>
/// Steps that run over several frames. A step may yield a wait, a task, another routine, or further steps to run first.
/// When a task or routine that it waits for fails, it ends with that error; a load that failed lets it go on.
/// </summary>
public sealed class Routine : IWait
{
    internal static readonly Routine Finished = new(null, Array.Empty<object>().GetEnumerator()) { IsOver = true };

    // Sums of frames and seconds given as floats don't meet exactly.
    private const double Tolerance = 0.0001;

    private readonly Component? _owner;
    private readonly Stack<IEnumerator> _steps = [];
    private readonly List<Routine> _waiting = [];

    // A condition is asked that often while nothing changes.
    private const double SecondsBetweenLooks = 0.1;

    private object? _awaited;
    private int _waitingSince;
    private double _due;
    private bool _isStepping;

    internal Routine(Component? owner, IEnumerator steps)
    {
        _owner = owner;
        _steps.Push(steps);
    }

    public bool IsOver
    {
        get;
        private set
        {
            field = value;
            // Whoever started it holds it no longer.
            if (value && Entry is { List: { } all } entry)
                all.Remove(entry);
        }
    }
    public Exception? Error { get; private set; }

    /// <summary>Its place among those of its component.</summary>
    internal LinkedListNode<Routine>? Entry { get; set; }

    internal bool WaitsForEndOfFrame => _awaited == Wait.EndOfFrame;

    /// <summary>Ends it where it stands; its <c>finally</c> blocks run.</summary>
    internal void Stop()
    {
        if (IsOver)
            return;
        IsOver = true;
        if (_awaited is Routine { IsOver: false } other)
            other._waiting.Remove(this);
        // Steps that are just running are closed when they return.
        if (!_isStepping)
            Close();
    }

    /// <summary>Every wait lasts at least until the next frame.</summary>
    internal bool IsDue(FrameTime time) =>
        !IsOver
        && _waitingSince != time.Frame
        && _awaited switch
        {
            Wait.TimeWait => time.Now >= _due,
            IWait wait => IsOverOrFails(wait),
            Task task => task.IsCompleted,
            _ => !WaitsForEndOfFrame,
        };

    /// <summary>The seconds for which it can be left alone.</summary>
    internal double Rest(FrameTime time) =>
        IsOver
            ? double.PositiveInfinity
            : _awaited switch
            {
                Wait.TimeWait => time.Scale > 0 ? Math.Max(_due - time.Now, 0) / time.Scale : double.PositiveInfinity,
                // A routine and a task call when they end.
                Routine { IsOver: false } or Task { IsCompleted: false } => double.PositiveInfinity,
                IWait wait when !IsOverOrFails(wait) => SecondsBetweenLooks,
                _ => 0,
            };

    internal void Step(FrameTime time)
    {
        if (IsOver || _isStepping)
            return;
        _isStepping = true;
        try
        {
            Error ??= FailureOf(_awaited);
            if (Error is null)
                RunToNextWait(time);
            else
                IsOver = true;
        }
        catch (Exception error)
        {
            Error = error;
            IsOver = true;
        }
        _isStepping = false;
        if (!IsOver)
            return;
        // Another routine's error has been logged where it happened.
        if (Error is not null && _awaited is not Routine)
            HostLog.Exception(Error, _owner);
        Close();
        foreach (var waiting in _waiting)
            waiting.Step(time);
    }

    private void RunToNextWait(FrameTime time)
    {
        _awaited = null;
        while (!IsOver)
        {
            if (!_steps.Peek().MoveNext())
            {
                Close(_steps.Pop());
                IsOver |= _steps.Count == 0;
            }
            else if (_steps.Peek().Current is IEnumerator further)
            {
                _steps.Push(further);
            }
            else
            {
                BeginWait(_steps.Peek().Current, time);
                return;
            }
        }
    }

    private void BeginWait(object? awaited, FrameTime time)
    {
        _awaited = awaited;
        _waitingSince = time.Frame;
        if (awaited is Wait.TimeWait wait)
            _due = time.Now + wait.Seconds - Tolerance;
        if (awaited is Routine { IsOver: false } other)
            other._waiting.Add(this);
        // Comes back to the stage, which may be at rest.
        if (awaited is Task { IsCompleted: false } task)
            task.GetAwaiter().OnCompleted(static () => { });
    }

    private bool IsOverOrFails(IWait wait)
    {
        try
        {
            return wait.IsOver;
        }
        catch (Exception error)
        {
            Error = error;
            return true;
        }
    }

    private static Exception? FailureOf(object? awaited) =>
        awaited switch
        {
            Routine routine => routine.Error,
            Task { IsFaulted: true } task => task.Exception!.InnerException,
            Task { IsCanceled: true } => new OperationCanceledException(),
            _ => null,
        };

    private void Close()
    {
        while (_steps.TryPop(out var steps))
            Close(steps);
    }

    private void Close(IEnumerator steps)
    {
        try
        {
            (steps as IDisposable)?.Dispose();
        }
        catch (Exception error)
        {
            HostLog.Exception(error, _owner);
        }
    }
}
