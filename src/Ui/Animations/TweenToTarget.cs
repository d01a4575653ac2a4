/*
 * Tweens an object from its first position to a target's. OnStarted records that position, and
 * each Play begins from it again. With PlayOnEnable, the first run comes from OnStarted and later
 * ones from OnEnabled.
 */
using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Takes its object from where it stood at first to a target.</summary>
public sealed class TweenToTarget : Component
{
    private Tween? _tween;
    private Vector3 _startingPos;

    [Set]
    public bool PlayOnEnable { get; set; }

    [Set, RequireField]
    public Box? Target { get; set; }

    [Set]
    public float Duration { get; set; }

    [Set]
    public float Delay { get; set; }

    [Set]
    public Ease Ease { get; set; } = Ease.OutQuad;

    [Set]
    public Signal OnComplete { get; set; } = new();

    public void Play()
    {
        if (Target.OrNull() is not { } target)
            return;
        // The old tween must go first, or two would move the object. The target's position is read
        // once, here.
        _tween?.Kill();
        Place.Position = _startingPos;
        _tween = Place.MoveTo(target.Position, Duration).Ease(Ease).Delay(Delay).WhenComplete(OnComplete.Raise);
    }

    public void Pause() => _tween?.Pause();

    protected override void OnStarted()
    {
        _startingPos = Place.Position;
        if (PlayOnEnable)
            Play();
    }

    protected override void OnEnabled()
    {
        // No tween yet means that OnStarted hasn't played, and perhaps hasn't recorded the
        // position.
        if (PlayOnEnable && _tween is not null)
            Play();
    }

    protected override void OnDisabled() => _tween?.Complete();

    protected override void OnDestroyed() => _tween?.Kill();
}
