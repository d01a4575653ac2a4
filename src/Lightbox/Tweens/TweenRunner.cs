namespace Lightbox;

/// <summary>Moves the tweens of a stage on, in the order in which they began to play.</summary>
internal sealed class TweenRunner(FrameTime time)
{
    private readonly List<Tween> _playing = [];

    // Paused ones end with their target too.
    private readonly List<Tween> _paused = [];

    public bool IsEmpty => _playing.Count == 0;

    public void Add(Tween tween)
    {
        if (tween.IsListed)
            return;
        tween.IsListed = true;
        _playing.Add(tween);
    }

    /// <summary>Those that begin meanwhile wait for the next frame.</summary>
    public void Step()
    {
        _paused.RemoveAll(static tween => !IsPaused(tween) || tween.EndsWithTarget());
        var count = _playing.Count;
        for (var i = 0; i < count; i++)
        {
            var tween = _playing[i];
            if (!tween.IsPlaying)
                continue;
            try
            {
                tween.Advance(tween.IsRealTime ? time.RealDelta : time.Delta);
            }
            catch (Exception error)
            {
                HostLog.Exception(error, tween.Target);
                tween.Kill();
            }
        }
        foreach (var tween in _playing)
        {
            tween.IsListed = tween.IsPlaying;
            if (IsPaused(tween))
                _paused.Add(tween);
        }
        _playing.RemoveAll(static tween => !tween.IsListed);
    }

    private static bool IsPaused(Tween tween) =>
        tween is { IsActive: true, IsListed: false, IsOwned: false, IsComplete: false, Target: not null };
}
