/*
 * Turns a percentage into a share of Range and hands it to the animator with damping, while
 * another property switches the animator on and off. A bind does both; a changed property redoes
 * only its own half, and a half without a property leaves the animator as it is.
 */
using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets an animator follow a percentage, for what moves along with a list.</summary>
public sealed class UIParallaxAnimatorBinder : UIBinderBase
{
    private Animator? _animator;

    [Set, Gives(typeof(float))]
    public PropertyIndexPair PercentageProperty { get; set; }

    /// <summary>Switches the animator on and off.</summary>
    [Set, Gives(typeof(bool))]
    public PropertyIndexPair VisibilityProperty { get; set; }

    [Set]
    public string AnimatorParameter { get; set; } = "";

    /// <summary>The part of the percentage over which something moves.</summary>
    [Set]
    public Vector2 Range { get; set; } = new(0, 1);

    [Set]
    public float DampTime { get; set; } = 1;

    /// <summary>Frames that each change counts as.</summary>
    [Set]
    public float DeltaTime { get; set; } = 10;

    protected override void OnCreated()
    {
        base.OnCreated();
        _animator = Object.Get<Animator>();
    }

    protected override void OnBind()
    {
        PercentageBind();
        VisibleBind();
    }

    protected override void HandlePropertyChanged(object sender, string propertyName)
    {
        if (PercentageProperty.Is(propertyName))
            PercentageBind();
        if (VisibilityProperty.Is(propertyName))
            VisibleBind();
    }

    private void PercentageBind()
    {
        if (_animator.OrNull() is not { } animator || !PercentageProperty.IsBound)
            return;
        // With a Range from 0.2 to 0.7, 0.45 gives 0.5, and 0.1 gives -0.2, which is clamped to 0.
        // A Range from 1 to 0 turns the direction round: 0.25 gives 0.75.
        var share = (GetPropertyValue<float>(PercentageProperty) - Range.X) / (Range.Y - Range.X);
        // With a DeltaTime of 10 and a frame of 0.02 seconds, one change moves the damping on by
        // 0.2 seconds.
        animator.Set(AnimatorParameter, Math.Clamp(share, 0, 1), DampTime, DeltaTime * Clock.Delta);
    }

    private void VisibleBind()
    {
        if (_animator.OrNull() is { } animator && VisibilityProperty.IsBound)
            animator.Enabled = GetPropertyValue<bool>(VisibilityProperty);
    }
}
