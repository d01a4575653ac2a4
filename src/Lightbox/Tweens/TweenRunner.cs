namespace Lightbox;

/// <summary>Moves the tweens of a stage on, in the order in which they began to play.</summary>
internal sealed class TweenRunner(FrameTime time)
{
    private readonly List<Tween> _playing = [];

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
        _playing.RemoveAll(static tween => !(tween.IsListed = tween.IsPlaying));
    }
}
