using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A red badge that says how much there is to see, or only that there is something.</summary>
public sealed class NotificationBadgeViewModel : ViewModelBase
{
    private NotificationBadgeModel? _badgeModel;
    private bool _isAnimating;

    /// <summary>Shakes it.</summary>
    [Set]
    public MotionSequencer? MotionSequencer { get; set; }

    public BadgeDisplayType BadgeDisplayType =>
        _badgeModel is { } badge && IsBadgeLocationEnabled ? badge.BadgeDisplayType : BadgeDisplayType.Hide;

    public string BadgeDisplayValue => _badgeModel?.Text ?? "";

    public bool IsBadgeLocationEnabled =>
        ModelRoot.Find<IRedBadgeManager>()?.IsBadgeLocationEnabled(_badgeModel?.BadgeLocation ?? default) ?? true;

    public void SetAnimating(bool animate)
    {
        if (animate == _isAnimating)
            return;
        _isAnimating = animate;
        if (animate)
        {
            ShakeSoon();
            return;
        }
        // It rests as it was at first.
        MotionSequencer?.Restart();
        MotionSequencer?.Pause();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        ShakeSoon();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (data is not [NotificationBadgeModel badge])
            return;
        _badgeModel = badge;
        base.InitializeInternal(parent, data);
        NotifyEverything();
        SetAnimating(badge.ShouldAnimate);
    }

    private void ShakeSoon()
    {
        if (_isAnimating && Object.IsActive)
            StartRoutine(Shake());
    }

    // The motions are there when all has started.
    private IEnumerator<object?> Shake()
    {
        yield return Wait.EndOfFrame;
        if (_isAnimating)
            MotionSequencer?.Play();
    }
}
