namespace Lightbox;

/// <summary>Clips of a puppet that play one after the other.</summary>
internal sealed class PuppetTrack
{
    // What a sum of frames may lack of a whole round.
    private const float Blink = 0.0001f;

    private readonly Queue<PuppetTurn> _waiting = [];
    private PuppetTurn? _now;
    private Clip? _shown;
    private float _time;

    /// <summary>Something moves, or will.</summary>
    public bool IsBusy => _waiting.Count > 0 || _now is { State.IsOver: false };

    public void Add(PuppetTurn turn)
    {
        if (!IsBusy)
            _time = 0;
        _waiting.Enqueue(turn);
    }

    /// <summary>Everything stays where it is until the next clip begins.</summary>
    public void Clear()
    {
        _waiting.Clear();
        _now = null;
    }

    public void Advance(float seconds, AnimatorPose pose)
    {
        while (_waiting.TryPeek(out var next) && SecondsTo(next) is var wait && wait <= seconds)
        {
            Play(wait);
            seconds -= wait;
            _waiting.Dequeue();
            if (_shown is not null)
                pose.TakeBack(_shown);
            (_now, _shown) = (next, next.Clip);
            next.State.Show();
        }
        Play(seconds);
    }

    private float SecondsTo(PuppetTurn next)
    {
        if (next.Delay > 0)
            return Math.Max(next.Delay - _time, 0);
        // A state that repeats itself makes room at the end of a round.
        return _now is { State: { IsOver: false } now } ? now.Length - now.Moment : 0;
    }

    private void Play(float seconds)
    {
        _time += seconds;
        if (_now is not { State: { IsOver: false } state } turn)
            return;
        var rounds = Rounds(state);
        state.Advance(seconds);
        state.Show();
        state.RunCues();
        for (var left = Rounds(state) - rounds; left > 0; left--)
            turn.RaiseCompleted();
    }

    private static int Rounds(ClipState state) => (int)(state.Time / state.Length + Blink);
}
