using System.Collections;

namespace Lightbox;

/// <summary>
/// Work that would stop the picture for long. Its parts fill one frame after the other, and until the last is done nobody on
/// the stage is told anything: only what moves moves on.
/// </summary>
internal sealed class LongWork(FrameTime time)
{
    /// <summary>Of each frame, in seconds; the rest is for its picture.</summary>
    private const double Share = 0.013;

    private IEnumerator? _parts;
    private TaskCompletionSource _done = new();

    public bool IsOn => _parts is not null;

    /// <returns>Ends with the last part, or fails with the one that does.</returns>
    public Task Begin(IEnumerable parts)
    {
        if (IsOn)
            throw new InvalidOperationException(
                "Other long work isn't done yet, and nobody can have heard anything since."
            );
        (_parts, _done) = (parts.GetEnumerator(), new TaskCompletionSource());
        GoOn();
        return _done.Task;
    }

    public void GoOn()
    {
        while (DoPart())
        {
            if (time.Passed >= Share)
                return;
        }
    }

    /// <summary>For what can't wait.</summary>
    public void Finish()
    {
        while (DoPart()) { }
    }

    private bool DoPart()
    {
        try
        {
            if (_parts?.MoveNext() == true)
                return true;
            End()?.SetResult();
        }
        catch (Exception error)
        {
            End()?.SetException(error);
        }
        return false;
    }

    private TaskCompletionSource? End()
    {
        var done = IsOn ? _done : null;
        _parts = null;
        return done;
    }
}
