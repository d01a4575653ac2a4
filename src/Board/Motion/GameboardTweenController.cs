namespace Lexaloo.Board;

/// <summary>Brings the board in from the right, and takes it back.</summary>
public sealed class GameboardTweenController : Component, ILateStep
{
    private Tween? _tween;

    /// <summary>In which half of the window its left edge lies, while it moves.</summary>
    private bool? _isInRightHalf;

    public event Action? ShowAnimationStarted;

    public event Action? ShowAnimationCompleted;

    /// <summary>On its way in or out it lies over what stands beside the screen.</summary>
    public event Action? PassedMiddle;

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

    void ILateStep.LateStep()
    {
        if (_isInRightHalf is not { } wasInRightHalf)
            return;
        _isInRightHalf = Box!.AnchoredPosition.X > Object.Above<Canvas>()!.Root.Box!.Area.Width / 2;
        if (_isInRightHalf == wasInRightHalf)
            return;
        _isInRightHalf = null;
        PassedMiddle?.Invoke();
    }

    /// <param name="isSeen">Else it is there, or gone, at once.</param>
    public void StartShowAnimation(bool isSeen)
    {
        _isInRightHalf = true;
        _tween?.Kill(complete: true);
        _tween = DialogTweens
            .GetGameBoardSlideFromRightTween(Box!, CanvasGroup!, isSeen ? TweenInSeconds : 0, ShowEase)
            .WhenComplete(() => ShowAnimationCompleted?.Invoke());
        ShowAnimationStarted?.Invoke();
    }

    /// <inheritdoc cref="StartShowAnimation"/>
    public void StartHideAnimation(bool isSeen)
    {
        _isInRightHalf = false;
        _tween?.Kill(complete: true);
        _tween = DialogTweens
            .GetSlideFromRightTween(Box!, tweenIn: false, isSeen ? TweenOutSeconds : 0, HideEase)
            .WhenComplete(() => HideAnimationCompleted?.Invoke());
        HideAnimationStarted?.Invoke();
    }

    protected override void OnDestroyed() => _tween?.Kill();
}
