namespace Lexaloo.Board;

/// <summary>Brings the board in from the right, and takes it back.</summary>
public sealed class GameboardTweenController : Component
{
    private Tween? _tween;

    public event Action? ShowAnimationStarted;

    public event Action? ShowAnimationCompleted;

    public event Action? HideAnimationStarted;

    public event Action? HideAnimationCompleted;

    /// <summary>Unseen until everything on the board is in its place.</summary>
    [Set]
    public Group? CanvasGroup { get; set; }

    [Set]
    public float TweenInSeconds { get; set; } = 0.4f;

    [Set]
    public Ease ShowEase { get; set; }

    [Set]
    public float TweenOutSeconds { get; set; } = 0.3f;

    [Set]
    public Ease HideEase { get; set; }

    public void StartShowAnimation()
    {
        _tween?.Kill(complete: true);
        _tween = DialogTweens
            .GetGameBoardSlideFromRightTween(Box!, CanvasGroup!, TweenInSeconds, ShowEase)
            .WhenComplete(() => ShowAnimationCompleted?.Invoke());
        ShowAnimationStarted?.Invoke();
    }

    public void StartHideAnimation()
    {
        _tween?.Kill(complete: true);
        _tween = DialogTweens
            .GetSlideFromRightTween(Box!, tweenIn: false, TweenOutSeconds, HideEase)
            .WhenComplete(() => HideAnimationCompleted?.Invoke());
        HideAnimationStarted?.Invoke();
    }

    protected override void OnDestroyed() => _tween?.Kill();
}
